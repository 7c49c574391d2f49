/*
 * Keeps the state of one run through the ATM card activation and turns it into views, guards and
 * outcome names for the pages. Finding the card fills in what the bank knows, choosing an account
 * adds the account and the option, and the activation sends these on. Each bank reply on the way
 * brings the key for the next call, so the calls depend on their order, and a step that doesn't
 * store its key would leave the next one with a used key.
 */
import { inject } from '@angular/core';
import { of } from 'rxjs';
import type { FlowKey, FormReply } from '#base/flow';
import { accountLabel, fillIn } from '#base/text';
import { accountRow } from '#business/account-row';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { type ActOption, AtmCardActivations, type KnownCard, type OtherAccount } from './atm-card';
import { atmCardText } from './texts';

const numberLength = 16;

/**
 * The optional fields fill up as the flow goes on, and the guards test for their presence: known
 * after the card is found, others after the accounts are listed, account once one is settled.
 */
interface Activation {
  /**
   * One submission for the whole run. The activation is sent through it and isActivated reads its
   * state, so both must use the same object.
   */
  readonly order: Submission<FormReply>;
  /** As they are typed. Once the bank knows the card, they are forgotten. */
  readonly number: string;
  readonly nationalId: string;
  readonly hasPin: boolean;
  readonly error?: string;
  readonly known?: KnownCard;
  /** Of the flow's next step. */
  readonly key: FlowKey;
  readonly others?: readonly OtherAccount[];
  /** From which the card is to pay. */
  readonly account?: KnownCard['linkedAccount'];
  readonly option: ActOption;
  readonly uuid?: string;
}

/** An ATM card that has come by post, where the bank knows it by the number that its holder types. */
export class AtmCardActivationFdm extends LumoraProviderBase {
  private readonly activations = inject(AtmCardActivations);
  private readonly text = this.texts(atmCardText);
  /**
   * The PIN switch starts as on, so the national ID is asked for only after the customer has
   * switched it off.
   */
  private readonly road = this.pageRoad((scope): Activation => ({
    order: new Submission(scope),
    number: '',
    nationalId: '',
    hasPin: true,
    key: {},
    option: 'LINKED',
  }));

  isKnown = () => this.road.has('known');
  hasOthers = () => this.road.has('others');
  hasAccount = () => this.road.has('account');
  isActivated = () => this.road.live(({ order }) => order.isDone);

  begin(): void {
    this.road.begin();
  }

  // What has come by post

  numberField = () =>
    this.road.live(({ number: value, error }) => fieldView({ value, hint: this.text.Txt_NumberHint, error }));

  /**
   * The old error belonged to the number as it was before, so it goes with the first change.
   */
  enterNumber({ payload: number }: Tap<string>): void {
    this.road.set({ number, error: undefined });
  }

  pinSwitch = () => this.road.live(({ hasPin }) => ({ switchValue: hasPin }));

  switchPin({ payload: hasPin }: Tap<boolean>): void {
    this.road.set({ hasPin, error: undefined });
  }

  lacksPin = () => this.road.live(({ hasPin }) => !hasPin);

  nationalIdField = () =>
    this.road.live(({ nationalId: value }) => fieldView({ value, hint: this.text.Txt_NationalIdHint }));

  enterNationalId({ payload: nationalId }: Tap<string>): void {
    this.road.set({ nationalId, error: undefined });
  }

  /**
   * Spaces don't count: "5000 1234 5678 9012" is 19 characters long, has 16 without them and
   * passes. Without a PIN, an ID made of blanks doesn't count as given.
   */
  isComplete = () =>
    this.road.live(
      ({ number, hasPin, nationalId }) =>
        digitsOf(number).length === numberLength && (hasPin || nationalId.trim() !== ''),
    );

  findCard() {
    const { number, hasPin, nationalId } = this.road.state;
    // The ID is left out when the switch is on, even if one was typed before it was switched back.
    const card = {
      number: digitsOf(number),
      hasPin,
      nationalId: hasPin ? undefined : nationalId.trim().toUpperCase(),
    };
    return this.load(this.activations.findCard(card), {
      ok: (known) => {
        // The typed number and ID go in the same update that stores the card and the next key.
        // hasPin has to stay, since whatNow reads it on the last page.
        this.road.set({ number: '', nationalId: '', known, key: keyIn(known) });
        if (known.hasOthers) return 'choose';
        // With nothing to choose, the account page is skipped, so the account must be set here or
        // the guard of the review would send the customer back to the start.
        this.keepAccount();
        return 'review';
      },
      failed: (why) => {
        // Only the reason is taken from the refusal, as text for the number field, because this
        // failure opens no sheet.
        this.road.set({ error: refused(why, this.text, this.text.Txt_Failed).args?.reason });
        return 'wrong';
      },
    });
  }

  // The account from which it pays

  question = () => fillIn(this.text.Txt_Account, { card: accountLabel(this.road.need('known').card) });

  options() {
    const { accountName = this.text.Lbl_LinkedAccount, accountNumber: number } =
      this.road.need('known').linkedAccount;
    return [
      { title: accountName, note: fillIn(this.text.Txt_Linked, { number }), payload: 'LINKED' as const },
      {
        title: this.text.Lbl_OtherAccount,
        note: this.text.Txt_OtherAccount,
        payload: 'OTHER' as const,
      },
    ];
  }

  chooseOption({ payload: option }: Tap<ActOption>) {
    // The linked account needs no call to the bank. The outcome is wrapped in an observable so
    // that both branches return the same kind of thing.
    if (option === 'LINKED') {
      this.keepAccount();
      return of('review' as const);
    }
    return this.load(this.activations.showLinkedAccountTw(option, this.road.state.key), {
      ok: (reply) => {
        // The reply's key replaces the one just used, and chooseAccount sends it with the account
        // that is picked.
        this.road.set({ others: reply.accounts, key: keyIn(reply) });
        return 'others';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  otherAccounts = () =>
    this.road.state.others?.map((account) => ({
      title: account.accountName ?? '',
      note: account.accountNumber,
      value: accountRow(account, this.appUtils).value,
      payload: account,
    }));

  chooseAccount({ payload: account }: Tap<OtherAccount>) {
    return this.load(this.activations.otherLinkedAccountTw(account.accountId, this.road.state.key), {
      ok: (reply) => {
        // These belong together: the review shows the account, while the activation sends only the
        // option and the uuid.
        this.road.set({ account, option: 'OTHER', uuid: reply.uuid, key: keyIn(reply) });
        return 'review';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  // The activation

  summary() {
    // The linked account can be an empty object when neither the bank nor the profile names it.
    // Its row then shows the general wording if the label comes out empty.
    return [
      { title: this.text.Lbl_Card, value: accountLabel(this.road.need('known').card) },
      {
        title: this.text.Lbl_Account,
        value: accountLabel(this.road.need('account')) || this.text.Lbl_LinkedAccount,
      },
    ];
  }

  activate() {
    const { order, option, key, uuid } = this.road.state;
    return this.send(this.activations.getConfirmSetupDebitCardTw(option, key, uuid), {
      once: order,
      ok: () => 'success',
      failed: (why) => refused(why, this.text),
    });
  }

  whatNow = () => (this.road.state.hasPin ? this.text.Txt_HasPinDone : this.text.Txt_PinIsSent);

  private keepAccount(): void {
    const { linkedAccount: account } = this.road.need('known');
    // Clears the uuid of another account chosen earlier. If it stayed, the activation would send
    // it along with the option LINKED.
    this.road.set({ account, option: 'LINKED', uuid: undefined });
  }
}

const digitsOf = (typed: string) => typed.replaceAll(' ', '');

/**
 * Takes just the two key fields, so that the rest of a reply doesn't end up in the state as part
 * of the key.
 */
const keyIn = ({ fek, fekName }: FormReply): FlowKey => ({ fek, fekName });
