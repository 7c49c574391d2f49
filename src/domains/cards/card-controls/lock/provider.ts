/*
 * Holds the state behind the lock and unlock sheets and sends the change to the bank. A visit
 * starts with begin, which takes the card in hand that the texts, the summary and the sending read
 * later, and answers which change is possible. Both directions then go through turn, which records
 * the success that the result sheets look for.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { callUs } from '#business/call-us';
import { Submission } from '#core/step-up/submission';
import { CardInHand, numberOf } from '#domains/cards/manage-cards/public';
import type { Entry } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { lockView } from '../tags';
import { lockText } from '../texts';
import { CardLocks, type LockChange } from './locks';

/** As the profile writes the card's state. */
const statusAfter = { lock: 'TLCK', unlock: 'ACT' } as const satisfies Readonly<Record<LockChange, string>>;

interface Change {
  /**
   * Made along with the Change and passed as `once` in turn, so confirming again within one visit
   * uses the same Submission.
   */
  readonly order: Submission;
  readonly done?: LockChange;
}

/** A debit card that its holder has mislaid, or has found again. */
export class CardLockFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly locks = inject(CardLocks);
  private readonly text = this.texts(lockText);
  private readonly change = this.pageRoad((scope): Change => ({ order: new Submission(scope) }));

  isLocked = () => this.change.live(({ done }) => done === 'lock');
  isUnlocked = () => this.change.live(({ done }) => done === 'unlock');

  /** Which of the two the card's state allows. */
  begin({ params: { cardId } }: Entry) {
    this.change.begin();
    return this.withLoader(this.inHand.takeOwnOrChilds(cardId)).pipe(
      map((isTaken) => {
        // The card's state may be read only after the card has been taken; otherwise the answer is
        // 'neither' without a look at it.
        const key = isTaken ? this.allowed() : 'neither';
        return { key, args: { cardId } } as const;
      }),
    );
  }

  lockNotice = () => {
    // The value of settledBy becomes part of a text key, so each value that it can have needs its
    // own Txt_Lock_ text.
    const { settledBy } = this.inHand.card;
    return settledBy ? this.text[`Txt_Lock_${settledBy}`] : this.text.Txt_Lock;
  };

  summary() {
    const { card } = this.inHand;
    return [{ title: this.text.Lbl_Card, value: `${card.title} ${numberOf(card)}` }];
  }

  getSitecatalystActionForDcLockConfirmKESL = () => lockView('lock', this.inHand.card);
  getSitecatalystActionForDcUnlockConfirmKESL = () => lockView('unlock', this.inHand.card);

  callLine = () => callUs(this.text.Txt_Call);

  performDcLockCard = () => this.turn('lock');
  performDcUnLockCard = () => this.turn('unlock');

  /** The bank needn't say what state a card is in: then the customer chooses. */
  private allowed() {
    const { state, settledBy } = this.inHand.card;
    // A settledBy value rules out unlocking: with it, UNKNOWN gives 'lock' and LOCK gives
    // 'neither'. Without it, they give 'either' and 'unlock'.
    if (state === 'UNKNOWN') return settledBy ? 'lock' : 'either';
    return state === 'ACTIVE' ? 'lock' : state === 'LOCK' && !settledBy ? 'unlock' : 'neither';
  }

  private turn(change: LockChange) {
    const { cardId } = this.inHand.card;
    const plan = this.locks.apiDcLockAndUnlock(cardId, change, this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: this.change.state.order,
      ok: () => {
        this.inHand.showStatus(statusAfter[change]);
        this.change.set({ done: change });
        return 'successEvent';
      },
      // The key comes after the spread so that it wins: the sheets list 'errorEvent' for a
      // failure.
      failed: (why) => ({ ...refused(why, this.text, this.text.Txt_Failed), key: 'errorEvent' }) as const,
    });
  }
}
