import { inject } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { pinBlock } from '#base/crypto/pin-block';
import { fillIn } from '#base/text';
import { NewSecret } from '#business/secrets/new-secret';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';
import { PageRoad } from '#lumora/providers/page-road';
import type { NewPin } from './card-activations';
import type content from './texts/postlogin.en.json';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    'ktrefresh-atmpin-reset': { readonly atmpinMinLength: number; readonly atmpinMaxLength: number };
    /** The phone lays PINs out for the bank, in a block of its own. */
    enableThalesPINBlockFormat: boolean;
  }
}

const usualLengths = { atmpinMinLength: 4, atmpinMaxLength: 6 };

interface SecureEntry {
  /** What the customer is to type on the phone's secure keyboard. Missing where he types in the page. */
  readonly asks?: 'first' | 'repeat' | 'unread';
  /** Encrypted by the phone. */
  readonly first?: string;
  readonly repeated?: string;
}

/** A card's new PIN, typed twice: in the page, or where the market wants it on a keyboard that the page can't read. */
export class CardPin {
  private readonly bridge = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService).prettyLogger('CardPin');
  private readonly secure = new PageRoad((): SecureEntry => ({}));

  readonly typed = new NewSecret({
    isNumeric: true,
    isFit: ({ length }) => length >= this.lengths.atmpinMinLength && length <= this.lengths.atmpinMaxLength,
    seal: (pin) => this.generateAtmpinReqData(pin),
    words: () => {
      const { Txt_PinRules, Err_Pin, Err_Repeat: differs, Err_Encryption: unsealed } = this.texts;
      return { rules: this.counted(Txt_PinRules), unfit: this.counted(Err_Pin), differs, unsealed };
    },
  });

  constructor(private readonly texts: (typeof content)['Card_Activation']) {}

  readonly question = () =>
    this.secure.live(({ asks }) => (asks ? this.counted(this.texts[`Txt_Pin_${asks}`]) : this.texts.Txt_Pin));

  readonly isTypedHere = () => this.secure.live(({ asks }) => !asks);

  readonly isTypedOnPhone = () => this.secure.has('asks');

  readonly isReady = () =>
    this.isTypedHere().pipe(switchMap((isTypedHere) => (isTypedHere ? this.typed.isReady() : of(true))));

  /** For whoever has mistyped, or has put the keyboard away. */
  readonly openKeyboard = (): void => this.initCFCAKeyboard(this.secure.state.asks);

  /** False: the customer has to type on. What stands on the secure keyboard is read only now. */
  take(): Observable<boolean> {
    if (!this.secure.state.asks) return of(true);
    return this.bridge.getCFCAEncryptedValue().pipe(
      map((sealed) => {
        if (this.secure.state.first) {
          this.secure.set({ repeated: sealed });
          return true;
        }
        this.secure.set({ first: sealed });
        this.initCFCAKeyboard('repeat');
        return false;
      }),
      catchError(() => {
        this.initCFCAKeyboard('unread');
        return of(false);
      }),
    );
  }

  /** Whether both are the same, only the bank can tell where the phone has encrypted them. */
  get sealed(): NewPin {
    const { first, repeated } = this.secure.state;
    if (first && repeated) return { PIN: first, changedPIN: repeated };
    return { PIN: this.typed.sealed, changedPIN: this.typed.sealed };
  }

  begin(): void {
    this.forget();
    if (this.common.getFeatureRuleByKey('isCFCAKeyboardEnabled')) this.initCFCAKeyboard('first');
  }

  forget(): void {
    this.typed.forget();
    this.secure.begin();
  }

  removeKeyboard(): void {
    if (!this.common.getFeatureRuleByKey('isCFCAKeyboardEnabled')) return;
    this.bridge.removeCFCAKeyboard().subscribe({
      error: (error: unknown) => this.logger.error('removeKeyboard()', error),
    });
  }

  /** Where the phone has no such keyboard, the customer types in the page. */
  private initCFCAKeyboard(asks: SecureEntry['asks']): void {
    const { atmpinMinLength, atmpinMaxLength } = this.lengths;
    this.secure.set({ asks });
    this.removeKeyboard();
    this.bridge
      .createCFCAKeyboard({
        needConfirm: 'true',
        minLength: String(atmpinMinLength),
        maxLength: String(atmpinMaxLength),
        keyboardType: '1',
      })
      .subscribe({ error: () => this.secure.begin() });
  }

  private generateAtmpinReqData(pin: string): Observable<string> {
    if (!this.common.getFeatureRuleByKey('enableThalesPINBlockFormat'))
      return this.bridge.getR47DoubleEncryptionObservable(',a', pinBlock(pin));
    return this.bridge.getStringWithThalesPINBlockFormat(pin).pipe(
      switchMap((block) => {
        if (!block) throw new Error('The phone has laid out no PIN');
        return this.bridge.getR47DoubleEncryptionObservable(',a', block);
      }),
      map((sealed) => `${sealed}#v2`),
    );
  }

  private get lengths() {
    return this.common.getFeatureRuleByKey('ktrefresh-atmpin-reset') || usualLengths;
  }

  private counted(words: string): string {
    const { atmpinMinLength: least, atmpinMaxLength: most } = this.lengths;
    return fillIn(words, { count: least === most ? least : `${least}–${most}` });
  }
}
