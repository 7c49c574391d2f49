/*
 * Holds the form for a new payee and takes it from typing through the name check to saving or
 * paying. The pages read live views of one form state, and each entry goes back into it.
 * checkToPay and checkToSave send the payee built by payeeIn to the bank and keep the answer as
 * checked, together with the intent. acceptName then acts on that intent: it hands the payee to
 * payNewPayee, which the subclass supplies, or saves him and keeps the result as saved.
 */
import { inject } from '@angular/core';
import type { Reply } from '#bank/calls';
import { type Bank, Banks, isSameBank } from '../shared/banks';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import type { Source } from '../shared/payment';
import { PaymentProvider } from '../shared/payment-provider';
import { ExternalDomestic } from './external-domestic-api';
import type { AccountType, CheckedPayee, ExternalAccounts, NewPayee, Receiver, SavedPayee } from './payees';
import { payeeText, text } from './texts';

/** What is typed, with the most characters that the bank takes. */
const typedFields = { payeeName: 40, payeeNickName: 20, accountNumber: 20, billRefNumber: 18 } as const;
type FieldId = keyof typeof typedFields;
/**
 * The order of the keys matters beyond the screen: payeeIn takes the trimmed values apart by
 * position. Were accountNumber moved before payeeNickName above, each would be sent as the other,
 * and as both are strings, the compiler wouldn't notice.
 */
const fieldIds = Object.keys(typedFields) as FieldId[];

const accountTypes = ['Personal', 'Business'] as const;

type Saved = Reply<'payments/externalDomesticSavePayee'>;

interface Form {
  readonly saving: Submission<Saved>;
  readonly accounts?: ExternalAccounts;
  readonly banks?: readonly Bank[];
  readonly bank?: Bank;
  readonly accountType: AccountType;
  readonly typed: Readonly<Partial<Record<FieldId, string>>>;
  /** What the customer wants to do with the payee. */
  readonly intent?: 'pay' | 'save';
  /** As he was when his name was checked. A change of anything takes it away. */
  readonly checked?: CheckedPayee;
  readonly saved?: SavedPayee;

  /** On the sheet of accounts. It pays once he has confirmed it. */
  readonly tempFromAccountValue?: Source;
  readonly purpose?: ExternalAccounts['transferPurposes'][number];
  readonly isSavedAfterwards?: boolean;
  readonly savedPayeeAsValue?: string;
}

/** The customer enters somebody new, whose name is checked before he is saved or paid. */
export abstract class NewPayeeProvider extends PaymentProvider<Receiver> {
  protected readonly api = inject(ExternalDomestic);
  private readonly bankList = inject(Banks);
  protected readonly text = this.texts(text);
  protected readonly payeeText = this.texts(payeeText);
  protected readonly form = this.pageRoad((scope): Form => ({
    saving: new Submission(scope),
    accountType: 'Personal',
    typed: {},
  }));

  /** Leads on to the amount. */
  protected abstract payNewPayee(checked: CheckedPayee, bankName: string): void;

  /** What was entered for somebody else is gone. */
  resetAdhocflow(): void {
    // The loaded lists don't depend on the payee, so they are carried over and needn't be fetched
    // again.
    const { accounts, banks } = this.form.state;
    this.form.begin({ accounts, banks });
  }

  hasAccounts = () => this.form.has('accounts');

  bankField = () => this.form.live(({ bank }) => ({ chosen: bank?.bankName }));

  getBankList() {
    // Without accounts the page sends the customer back to the start. Banks that are already in
    // the form are used without another call.
    if (!this.form.state.accounts) return 'start' as const;
    if (this.form.state.banks) return 'banks' as const;
    return this.load(this.bankList.getBankList(), {
      ok: (banks) => {
        this.form.set({ banks });
        return 'banks';
      },
    });
  }

  banks = () =>
    this.form.need('banks').map((bank) => ({
      title: bank.bankName,
      note: bank.bankIdentifierCode,
      isChosen: isSameBank(bank, this.form.state.bank),
      payload: bank,
    }));

  bankSelectionAction({ payload: bank }: Tap<Bank>): void {
    // A check holds for the exact bank, account type and text that were sent. Were checked kept
    // here, acceptName would go on with the former payee while the form shows the new bank.
    this.form.set({ bank, checked: undefined });
  }

  accountTypeField = () =>
    this.form.live(({ accountType }) => ({ chosen: this.payeeText[`Txt_${accountType}`] }));

  accountTypes = () =>
    accountTypes.map((type) => ({
      title: this.payeeText[`Txt_${type}`],
      isChosen: type === this.form.state.accountType,
      payload: type,
    }));

  accountTypeSelectionAction({ payload: accountType }: Tap<AccountType>): void {
    this.form.set({ accountType, checked: undefined });
  }

  payeeFields = () =>
    this.form.live(({ typed }) =>
      fieldIds.map((id) => ({
        ...fieldView({
          value: typed[id],
          hint: id === 'accountNumber' ? undefined : this.payeeText[`Hint_${id}`],
        }),
        titleText: this.payeeText[`Lbl_${id}`],
        maxLength: typedFields[id],
        variation: id === 'accountNumber' ? 'numeric-only' : undefined,
        kvPayload: id,
      })),
    );

  enterField({ payload }: Tap<string>, id: FieldId): void {
    this.form.set({ typed: { ...this.form.state.typed, [id]: payload }, checked: undefined });
  }

  /** The reference may be left out. */
  checkBtnStateAddNewPayee = () => this.form.live((state) => payeeIn(state) !== undefined);

  checkToPay = () => this.accountNameCheck('pay');
  checkToSave = () => this.accountNameCheck('save');

  isChecked = () => this.form.has('checked');
  isMatch = () => this.form.live(({ checked }) => checked?.adhocReasonCode === 'MATCH');
  /**
   * Before a check both this and isMatch are false. Afterwards exactly one is true, which decides
   * between the Continue and the Anyway button on the page.
   */
  isMismatch = () =>
    this.form.live(({ checked }) => checked !== undefined && checked.adhocReasonCode !== 'MATCH');

  reasonText = () => {
    // The bank's code is a plain string and not a typed key of the texts, hence Reflect.get. A
    // code for which there is no text reads as Txt_NOT_CHECKED.
    const reason: unknown = Reflect.get(this.payeeText, `Txt_${this.form.need('checked').adhocReasonCode}`);
    return typeof reason === 'string' ? reason : this.payeeText.Txt_NOT_CHECKED;
  };

  newPayeeLines(): readonly Line[] {
    const { payee } = this.form.need('checked');
    const { payeeNickName, billRefNumber } = payee;
    return [
      { title: this.payeeText.Lbl_payeeName, value: payee.payeeName },
      ...(this.form.state.intent === 'save'
        ? [{ title: this.payeeText.Lbl_payeeNickName, value: payeeNickName }]
        : []),
      { title: this.payeeText.Lbl_Bank, value: this.form.need('bank').bankName },
      { title: this.payeeText.Lbl_AccountType, value: this.payeeText[`Txt_${payee.accountType.value}`] },
      { title: this.payeeText.Lbl_accountNumber, value: payee.accountNumber },
      ...(billRefNumber ? [{ title: this.payeeText.Lbl_billRefNumber, value: billRefNumber }] : []),
    ];
  }

  /** He has read what the bank says to the name, and goes on. */
  acceptName() {
    const { intent, saving } = this.form.state;
    const checked = this.form.need('checked');
    if (intent === 'pay') {
      this.payNewPayee(checked, this.form.need('bank').bankName);
      return 'pay' as const;
    }
    // Any intent but pay comes here. The Submission belongs to the form's state and not to this
    // call, so a second tap passes the same one.
    const plan = this.api.externalDomesticSavePayee(checked, { text: this.payeeText.Txt_WhereToLook });
    return this.send(plan, {
      once: saving,
      ok: (saved) => {
        const { payeeName, payeeNickName, accountNumber: displayPayeeAccountNumber } = checked.payee;
        const entered = { payeeName, payeeNickName, displayPayeeAccountNumber };
        const bankName = saved.bankDetails?.bankName ?? this.form.need('bank').bankName;
        // Later spreads win: the bank's reply over what was typed, and that over the empty
        // payeeId. If the reply has no payeeId the empty one stays, which payJustSaved takes as a
        // sign to pay him as somebody new. bankDetails comes last because the reply may lack the
        // bank's name.
        this.form.set({ saved: { payeeId: '', ...entered, ...saved, bankDetails: { bankName } } });
        return 'saved';
      },
      failed: (why) => refused(why, this.payeeText, this.payeeText.Txt_NotSaved),
    });
  }

  isSaved = () => this.form.has('saved');

  savedLines(): readonly Line[] {
    const { payeeNickName, bankDetails, displayPayeeAccountNumber } = this.form.need('saved');
    return [
      { title: this.payeeText.Lbl_payeeNickName, value: payeeNickName },
      { title: this.payeeText.Lbl_Bank, value: bankDetails.bankName },
      { title: this.payeeText.Lbl_accountNumber, value: displayPayeeAccountNumber },
    ];
  }

  private accountNameCheck(intent: Form['intent']) {
    // The payee is taken before the call and stored with the answer, so the code stays beside the
    // details it was given for. An answer without a code is refused and stores nothing. If the
    // form isn't complete there is no call.
    const payee = payeeIn(this.form.state);
    if (!payee) return undefined;
    return this.load(this.api.externalDomesticAdhocNameCheck(payee), {
      ok: ({ reasonCode: adhocReasonCode }) => {
        if (!adhocReasonCode) return { key: 'refused', args: { reason: this.payeeText.Txt_NoAnswer } };
        this.form.set({ intent, checked: { payee, adhocReasonCode } });
        return 'SucessFlow';
      },
      failed: (why) => refused(why, this.payeeText, this.payeeText.Txt_NoAnswer),
    });
  }
}

/** Nothing until all is there that a payee needs. */
function payeeIn({ bank, accountType, typed }: Form): NewPayee | undefined {
  // Spaces alone count as nothing: two blanks as a name trim to an empty string, and the result is
  // undefined. The reference is the one text that may be missing; it is then sent as an empty
  // string.
  const [payeeName, payeeNickName, accountNumber, billRefNumber] = fieldIds.map((id) => typed[id]?.trim());
  if (!bank || !payeeName || !payeeNickName || !accountNumber) return undefined;
  return {
    country: 'UK',
    bankName: { value: bank.bankIdentifierCode, title: bank.bankName },
    payeeName,
    payeeNickName,
    accountType: { value: accountType },
    accountNumber,
    billRefNumber: billRefNumber ?? '',
  };
}
