/*
 * Types the same PIN twice in the page and checks what CardPin hands over, with the phone's bridge
 * replaced by a fake and the market rule set for each case.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { RuleService } from '#core/market/rule-service';
import { CardPin } from './card-pin';
import content from './texts/postlogin.en.json';

// For 7391, the first row has the four digits filled up with F to sixteen characters. In the
// second, the phone's own block goes in unchanged and the result ends in #v2.
it.each([
  { isLaidOutByPhone: false, block: '', sealed: 'sealed ,a7391FFFFFFFFFFFF' },
  { isLaidOutByPhone: true, block: '0347391FFF', sealed: 'sealed ,a0347391FFF#v2' },
  // Nothing is encrypted where the phone has given nothing.
  { isLaidOutByPhone: true, block: '', sealed: undefined },
])('seals a PIN as the market wants it: $sealed', async ({ isLaidOutByPhone, block, sealed }) => {
  // The fake encryption only puts a prefix before its input, so the expected text shows exactly
  // what was handed to it.
  const phone = {
    getStringWithThalesPINBlockFormat: () => of(block),
    getR47DoubleEncryptionObservable: (kind: string, secret: string) => of(`sealed ${kind}${secret}`),
  };
  TestBed.configureTestingModule({ providers: [{ provide: BridgeService, useValue: phone }] });
  TestBed.inject(RuleService).featureRules = { enableThalesPINBlockFormat: isLaidOutByPhone };
  const pin = TestBed.runInInjectionContext(() => new CardPin(content.Card_Activation));
  pin.begin();
  pin.typed.typeFirst({ payload: '7391' });
  pin.typed.typeSecond({ payload: '7391' });
  expect(await firstValueFrom(pin.isReady())).toBe(sealed !== undefined);
  if (sealed) expect(pin.sealed).toEqual({ PIN: sealed, changedPIN: sealed });
});
