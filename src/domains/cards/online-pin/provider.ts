/*
 * Takes a new PIN typed twice, has the phone encrypt it and sends the sealed parts to the bank
 * with a step-up. A visit starts with begin, which clears the old input and decides whether the
 * customer has a card for it. The typed digits stay in a NewSecret, whose sealed result goes into
 * the request, while the visit's submission is shared by the sending and by the result page's
 * check.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import type { FormReply } from '#base/flow';
import { NewSecret } from '#business/secrets/new-secret';
import { BridgeService } from '#core/bridge/bridge-service';
import { stepIn } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import { debitCardState, mayBeInUse } from '#domains/cards/shared/card-state';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { text } from './texts';

const pinLength = 6;

interface PinReset {
  readonly order: Submission<FormReply>;
}

/** A new PIN for paying online with a debit card. The phone encrypts it. */
export class ThreeDsPinResetFdm extends LumoraProviderBase {
  private readonly bridge = inject(BridgeService);
  private readonly text = this.texts(text);
  private readonly reset = this.pageRoad((scope): PinReset => ({ order: new Submission(scope) }));
  private readonly pin = new NewSecret({
    isNumeric: true,
    // The form's limit of 6 characters only stops longer input; this also turns down 12345.
    isFit: ({ length }) => length === pinLength,
    seal: (inputText) =>
      this.bridge.getDynamicAESEncryptionValue({ inputText, isAES256: true }).pipe(
        map(({ encryptedText }) => {
          // The reply is one text with commas, read by position: a,b,c gives a as the PIN, b as
          // the key and c as the initialisation vector. Changing the order of these names would
          // send the parts under the wrong fields.
          const [encryptedEcommercePinNumber = '', encryptedAesKey = '', encryptedInitVectorPinNumber] =
            encryptedText.split(',');
          // A reply with fewer than three parts, such as a,b, leaves the last one undefined and
          // ends here as an error in the stream, before a request body can be made of it.
          if (!encryptedInitVectorPinNumber) throw new Error('The phone has not encrypted the PIN');
          return { encryptedEcommercePinNumber, encryptedAesKey, encryptedInitVectorPinNumber };
        }),
      ),
    words: () => ({
      rules: this.text.Txt_Rules,
      unfit: this.text.Err_Pin,
      differs: this.text.Err_Repeat,
      unsealed: this.text.Txt_ThreeDsPin_Error_content,
    }),
  });

  firstField = this.pin.firstField;
  secondField = this.pin.secondField;
  enterPin = this.pin.typeFirst;
  leavePin = this.pin.leaveFirst;
  repeatPin = this.pin.typeSecond;
  leaveRepeat = this.pin.leaveSecond;
  hasPin = this.pin.isReady;

  begin(): 'begun' | 'none' | 'notInUse' {
    this.reset.begin();
    // Digits from an earlier visit must not be waiting in the fields when the form opens again.
    this.pin.forget();
    const cards = this.profile?.activeZorvCardDetails;
    // Only a list that is there and empty means none. An undefined list passes this line and ends
    // as begun.
    if (cards?.length === 0) return 'none';
    // Where the profile doesn't list them, or how one stands, the bank knows.
    const mayPayOnline =
      !cards ||
      cards.some(
        ({ cardFace, zorvCardStatusCode }) =>
          cardFace !== 'ATM' && mayBeInUse({ state: debitCardState(zorvCardStatusCode) }),
      );
    return mayPayOnline ? 'begun' : 'notInUse';
  }

  threeDsPinResetConfim() {
    // The empty status given to stepIn is a default: the reply is spread after it, so a status
    // sent by the bank wins.
    const plan = this.steps
      .given({ ...this.pin.sealed, alertLanguageCode: this.commonService.getCurrentLocale() })
      .stepUp('ThreeDsPinReset')
      .form(
        (body) =>
          this.bankService
            .call('eCommercePinSetUp/CreateIssuedDeviceAllocation3DsPinSet', { body })
            // It answers as a form flow does.
            .pipe(map((reply) => stepIn({ status: '', ...reply }))),
        { whereToLook: { text: this.text.Txt_WhereToLook } },
      );
    // The order belongs to the visit, and isSet reads its isDone, so the result page depends on
    // the very submission that is sent here.
    return this.send(plan, {
      once: this.reset.state.order,
      ok: () => {
        // The PIN is dropped once the bank has accepted it; the failed branch doesn't clear it.
        this.pin.forget();
        return 'success';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_ThreeDsPin_Error_content),
    });
  }

  isSet = () => this.reset.live(({ order }) => order.isDone);
}
