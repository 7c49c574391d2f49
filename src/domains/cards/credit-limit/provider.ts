/*
 * Leads a customer through raising a credit limit, from the choice of a card to the bank's result,
 * and gives the pages their fields, rows and next step. begin or choose ends in takeUp, which
 * loads the basis that the account getter and the amount fields rest on. What is typed or picked
 * goes into road, and the readers turn it back into views. Both submissions and the upload go on
 * to stepFor once the bank has the application; it keeps the status and names the next page.
 * Values in road are replaced, not changed in place.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { map, type Observable } from 'rxjs';
import { type BankAmount, type Decimal, isPositive } from '#base/money';
import { accountLabel, fillIn, fillInName, joined } from '#base/text';
import { LoansApi } from '#business/api/loans-api';
import { ProfileApi } from '#business/api/profile-api';
import { DocumentPicker } from '#business/document-picker';
import { accountBy } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { accountsToRaise } from './accounts';
import {
  type ApplicationStatus,
  increase,
  isHandedIn,
  isTurnedDown,
  lacksDocuments,
  stepAfter,
} from './application';
import { pendingSize, readPicked, type UploadedDocument, whyNotSent } from './documents';
import { type Choice, type Entries, formOf, isComplete, isRaise, type List, listsIn } from './form';
import { type Basis, LvqPCLIService } from './lvq-pcli-service';
import { landing } from './page-tags';
import { text } from './page-texts';

/** An amount as it is typed, and as it reads while it can be taken. */
interface Typed {
  readonly typed: string;
  /**
   * Undefined both for an empty field and for text that can't be taken; typed tells the two apart.
   */
  readonly amount?: Decimal;
}

/**
 * Shared as the starting value of the limit, the income and new debt rows. That works because the
 * enter methods put a new object in its place and leave this one as it is.
 */
const nothing: Typed = { typed: '' };

interface Road {
  /** The card from which the customer has come. */
  readonly cardId?: string;
  /** Its limit can't be raised. */
  readonly isElsewhere?: boolean;
  /**
   * Set by takeUp. Whatever reads the account getter must come after that.
   */
  readonly basis?: Basis;
  /** Analytics know of it. */
  readonly isTagged?: true;
  readonly limit: Typed;
  readonly employerName: string;
  readonly NOB?: Choice;
  readonly OCC?: Choice;
  readonly income: Typed;
  /** What each of his other debts takes a month. The last one is still to be told. */
  readonly debts: readonly Typed[];
  /** The list that he is choosing from. */
  readonly list: List;
  /**
   * A row is removed by object identity, so the entries must stay the same objects while they are
   * listed.
   */
  readonly documents: readonly UploadedDocument[];
  readonly error?: string;
  /**
   * Set by stepFor alone. From then on hasForm is false and isSent is true.
   */
  readonly status?: ApplicationStatus;
}

interface Removal extends Tap<UploadedDocument> {
  readonly originalEvent?: Event;
}

/** A limit is raised for good: which one, the customer's work and income, his documents, and the bank's word. */
export class PcliFdm extends LumoraProviderBase {
  private readonly service = inject(LvqPCLIService);
  private readonly loans = inject(LoansApi);
  private readonly profiles = inject(ProfileApi);
  private readonly picker = inject(DocumentPicker);
  private readonly text = this.texts(text);
  /**
   * The one debt row at the start is empty, so there is a field to type in before addDebt is
   * called. NOB is the list that pick writes to until another is opened.
   */
  private readonly road = this.pageRoad((): Road => ({
    limit: nothing,
    employerName: '',
    income: nothing,
    debts: [nothing],
    list: 'NOB',
    documents: [],
  }));

  hasForm = () => this.road.live(({ basis, status }) => basis !== undefined && status === undefined);
  /**
   * An empty field passes too, since submitApplication110 can go on without an amount. Text that
   * gave no amount doesn't pass.
   */
  hasLimit = () => this.road.live(({ limit }) => limit.typed === '' || limit.amount !== undefined);
  isFilledIn = () => this.road.live((state) => isFilledIn(state));
  isSent = () => this.road.has('status');
  hasDocuments = () => this.road.live(({ documents }) => documents.length > 0);

  /** With the card that the link has named. The next link may name none. */
  again = () => ({ key: 'start', args: { cardId: this.road.state.cardId } }) as const;

  /** Whoever comes from a card whose limit he can have raised goes straight on with it. */
  begin({ params: { cardId } }: Entry) {
    this.road.begin();
    const accounts = accountsToRaise(this.profile);
    const linked = typeof cardId === 'string' ? accountBy(this.profile, cardId) : undefined;
    // includes compares references, so the linked account must be the very object that
    // accountsToRaise lists, not a copy with the same number.
    if (linked && accounts.includes(linked)) {
      this.road.set({ cardId: linked.cloakedAccountNo });
      return this.takeUp(linked.cloakedAccountNo);
    }
    // True when the link did name a card but that card can't be used here, which changes the text
    // above the list. A link without a card leaves it false.
    this.road.set({ isElsewhere: cardId !== undefined });
    return accounts.length > 0 ? 'several' : 'none';
  }

  accountsText = () =>
    this.road.live(({ isElsewhere }) => (isElsewhere ? this.text.Txt_Elsewhere : this.text.Txt_Accounts));

  accountRows = () =>
    accountsToRaise(this.profile).map((account) => ({
      title: account.accountName ?? '',
      note: joined(
        ' · ',
        account.accountNumber,
        this.appUtils.formatCurrencyHelper(account.currency, account.CreditLineAmount),
      ),
      imageIcon: 'c-card',
      payload: account.cloakedAccountNo,
    }));

  /** What was typed for another limit says nothing of this one. */
  choose({ payload: cardId }: Tap<string>) {
    // Only the limit is emptied. Employer, income, debts and documents stay as they were, and
    // takeUp replaces the basis.
    this.road.set({ limit: nothing });
    return this.takeUp(cardId);
  }

  present = () => {
    const { creditLimitAmount: limit } = this.account;
    return [
      { title: this.text.Lbl_Account, value: accountLabel(this.account) },
      ...(limit ? [{ title: this.text.Lbl_Present, value: this.money(limit) }] : []),
    ];
  };

  /** Whoever comes back to the page has begun only once. */
  siteCatalystLumoraPCLI100Landing = () => {
    if (this.road.state.isTagged) return undefined;
    this.road.set({ isTagged: true });
    return landing(this.account.accountName);
  };

  // Which limit

  limitField = () =>
    this.road.live(({ basis, limit }) => {
      // Without a basis there is no currency to show, so there is no field either. An empty field
      // shows the hint and no error; a typed value without an amount shows the hint again as its
      // error, or the general text when the account has no present limit to compare with.
      if (!basis) return undefined;
      const { currencyCode: currency, creditLimitAmount } = basis.account;
      const hint = creditLimitAmount
        ? fillIn(this.text.Txt_MoreThan, { amount: this.money(creditLimitAmount) })
        : undefined;
      const isTooLow = limit.typed !== '' && !limit.amount;
      const error = isTooLow ? (hint ?? this.text.Err_Amount) : undefined;
      return fieldView({ value: limit.typed, currency, hint, error });
    });

  enterLimit({ payload: typed }: Tap<string>): void {
    // The typed text is kept even when isRaise turns the amount down, so the customer sees what he
    // wrote together with the error. Dropping the amount is what makes hasLimit false and keeps a
    // figure that is no raise out of the form.
    const amount = this.appUtils.readTyped(typed);
    const isMore = amount !== undefined && isRaise(amount, this.account.creditLimitAmount);
    this.road.set({ limit: { typed, amount: isMore ? amount : undefined } });
  }

  /** The bank may decide by the limit alone. Where it can't, the customer tells of his work and income. */
  submitApplication110() {
    // With no amount there is nothing to decide by, so the customer goes straight to PCLI200 and
    // no call is made. This call is guarded by preferred and the full form by submission, so the
    // two don't share one guard. If the answer isn't an application handed in, preferred is
    // renewed and the customer goes on to the longer form.
    const { amount } = this.road.state.limit;
    if (!amount) return 'PCLI200';
    const { preferred } = increase.state;
    const form = { preferredCreditLimitAmount: amount };
    return this.send(this.service.submission(form, this.text.Txt_WhereToLook), {
      once: preferred,
      ok: (answer) => {
        const status = this.service.hold(answer);
        if (isHandedIn(status)) return this.stepFor(status);
        preferred.renew();
        return 'PCLI200';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  // Work and income

  employerField = () => this.road.live(({ employerName: value }) => fieldView({ value }));

  enterEmployer({ payload: employerName }: Tap<string>): void {
    this.road.set({ employerName });
  }

  natureOfBusiness = () => this.choiceOf('NOB');
  occupation = () => this.choiceOf('OCC');

  /**
   * The computed key picks the NOB or the OCC field of the state. A list that listsIn leaves out
   * for these options gives undefined, so there is no field for it.
   */
  private choiceOf(list: List) {
    return this.road.live(({ basis, [list]: chosen }) =>
      basis && listsIn(basis.options).includes(list)
        ? { chosen: chosen?.label ?? this.text.Txt_Choose }
        : undefined,
    );
  }

  openBusinesses(): void {
    this.road.set({ list: 'NOB' });
  }

  openOccupations(): void {
    this.road.set({ list: 'OCC' });
  }

  /**
   * The key is built from the open list: NOB gives Lbl_NOB and OCC gives Lbl_OCC. A new list needs
   * a text under a name of that form.
   */
  getPCLI205Hdr = () => this.text[`Lbl_${this.road.state.list}`];

  listOptions = () => {
    // The options and the choice are both looked up under the list opened last. Options are
    // matched by code and not by object, so the choice is still marked when the options have been
    // loaded anew.
    const { basis, list, [list]: chosen } = this.road.state;
    return basis?.options[list].map((one) => ({
      title: one.label,
      isChosen: one.code === chosen?.code,
      payload: one,
    }));
  };

  /**
   * Writes to the field named by the open list, so openBusinesses or openOccupations has to run
   * before the choice is made.
   */
  pick({ payload: choice }: Tap<Choice>): void {
    this.road.set({ [this.road.state.list]: choice });
  }

  incomeField = () => this.road.live(({ income }) => this.amountView(income));
  /**
   * The first row alone carries the hint and the main label; later rows are labelled as another
   * debt. kvPayload holds the row's index, the same numbering that enterDebt uses for place.
   */
  debtFields = () =>
    this.road.live(({ debts }) =>
      debts.map((debt, index) => ({
        ...this.amountView(debt, index === 0 ? this.text.Txt_Debts : undefined),
        titleText: index === 0 ? this.text.Lbl_Debts : this.text.Lbl_AnotherDebt,
        variation: 'amount',
        kvPayload: index,
      })),
    );

  enterIncome({ payload: typed }: Tap<string>): void {
    this.road.set({ income: { typed, amount: this.appUtils.readTyped(typed) } });
  }

  enterDebt({ payload: typed }: Tap<string>, place: number): void {
    const debt = { typed, amount: this.appUtils.readTyped(typed) };
    // Builds a new array with one row replaced. A place beyond the end matches no row and changes
    // nothing.
    this.road.set({ debts: this.road.state.debts.map((one, index) => (index === place ? debt : one)) });
  }

  /**
   * True when each row holds a positive amount, so a single empty row makes it false.
   */
  hasTypedDebts = () => this.road.live(({ debts }) => debts.every(isTyped));

  addDebt(): void {
    this.road.set({ debts: [...this.road.state.debts, nothing] });
  }

  /**
   * Lines without a value are left out, except the new limit, which then says that the bank or the
   * customer is still to choose as the text has it. Debts of 200 and 50.5 with an empty third row
   * show as one line of 250.5.
   */
  summary = () => {
    const { limit, employerName, NOB, OCC, income, debts } = this.road.state;
    return [
      ...this.present(),
      { title: this.text.Lbl_New, value: limit.amount ? this.money(limit.amount) : this.text.Txt_YouChoose },
      { title: this.text.Lbl_Employer, value: employerName.trim() },
      ...(NOB ? [{ title: this.text.Lbl_NOB, value: NOB.label }] : []),
      ...(OCC ? [{ title: this.text.Lbl_OCC, value: OCC.label }] : []),
      { title: this.text.Lbl_Income, value: this.money(income.amount) },
      ...(debts.some(isTyped) ? [{ title: this.text.Lbl_Debts, value: this.money(sumOf(debts)) }] : []),
    ];
  };

  /**
   * Income and debts are written after the spread, so they win over fields of the same name from
   * formOf. The applicant is undefined because the entries on this road are typed by the customer.
   * With no positive debt the field stays undefined and isn't sent as a sum of zero.
   */
  submitApplication() {
    const { income, debts } = this.road.state;
    const form = {
      ...formOf(entriesOf(this.road.state), undefined),
      monthlyIncomeAmount: income.amount,
      monthlyDebtAmount: debts.some(isTyped) ? sumOf(debts) : undefined,
    };
    return this.send(this.service.submission(form, this.text.Txt_WhereToLook), {
      once: increase.state.submission,
      // hold comes first, as stepFor has to work with the status it returns and not with the raw
      // answer.
      ok: (status) => this.stepFor(this.service.hold(status)),
      failed: (why) => refused(why, this.text),
    });
  }

  // Documents

  documentRows = () =>
    this.road.live(({ documents }) =>
      documents.map((one) => {
        const size = fillIn(this.text.Txt_Size, { size: this.appUtils.formatAmount(one.size, 0) });
        // A document already sent shows that in place of its size and has no remove button.
        return {
          title: one.fileName,
          descValue: one.isSent ? this.text.Txt_Sent : size,
          actionButton: one.isSent ? undefined : { text: this.text.Btn_Remove },
          a11yUIUXAria: {
            actionButton: { ariaLabel: fillInName(this.text.Lbl_Remove, { name: one.fileName }) },
          },
          payload: one,
        };
      }),
    );

  documentError = () => this.road.live(({ error }) => error);

  /**
   * The const assertion keeps the codes as literal types, so the text keys built from them, such
   * as Lbl_PAYSLIP, are checked by the compiler.
   */
  documentTypes = () =>
    (['PAYSLIP', 'TAX_NOTICE', 'EMPLOYMENT_PASS'] as const).map((code) => {
      const label = this.text[`Lbl_${code}`];
      return { title: label, payload: { code, label } };
    });

  /**
   * The error of the last attempt is cleared before the picker opens. The picker is given the size
   * still pending, so the new file can be weighed together with those already chosen.
   */
  addDocument({ payload: type }: Tap<Choice>): Observable<void> {
    this.road.set({ error: undefined });
    const reasons = { tooLarge: this.text.Err_TooLarge, unreadable: this.text.Err_Unreadable };
    return this.picker.pick(pendingSize(this.road.state.documents), reasons).pipe(
      map((picked) => {
        // Read after the picker has answered, not before it opened, so a change made to the list
        // in the meantime isn't overwritten.
        const { documents } = this.road.state;
        if ('error' in picked) this.road.set({ error: picked.error });
        else this.road.set({ documents: [...documents, readPicked(picked, type)] });
      }),
    );
  }

  removeDocument({ payload: document, originalEvent: tap }: Removal): void {
    // The second of a double tap meets the next document, which has moved up.
    const isSlip = tap instanceof MouseEvent && tap.detail > 1;
    // MouseEvent.detail counts the clicks in a row, so the second tap of a double tap has 2 and is
    // dropped. Nothing is removed during an upload either, since the documents under way are those
    // in this list.
    if (isSlip || increase.state.upload.isBusy) return;
    this.road.set({ documents: this.road.state.documents.filter((one) => one !== document) });
  }

  /** What has reached the bank is not sent again. */
  uploadDocuments() {
    const { upload } = increase.state;
    // Renews the upload so that the customer can try again, and names no next page. The array is
    // copied so that road gets a new reference even though it holds the same documents.
    const fail = (): undefined => {
      upload.renew();
      const { documents } = this.road.state;
      this.road.set({ error: whyNotSent(documents) ?? this.text.Err_NotSent, documents: [...documents] });
    };
    return this.send(this.service.uploading(this.road.state.documents, this.text.Txt_WhereToLook), {
      once: upload,
      // Both are needed to go on: all documents there and a status to take the step from. The
      // status comes from increase.state at this moment, not from the copy that road took earlier.
      ok: (areAllThere) => {
        const { status } = increase.state;
        return areAllThere && status ? this.stepFor(status) : fail();
      },
      failed: fail,
    });
  }

  // What has come of it

  /** The bank may have his documents without having decided yet. */
  receivedMessage = () => {
    // The order matters: uploaded documents are told of first, even if the status would still
    // count as lacking some. documentsUploaded can be a number, and 0 counts as none.
    const status = this.road.need('status');
    if (status.documentsUploaded) return this.text.Txt_HasDocuments;
    return lacksDocuments(status) ? this.text.Txt_Received : this.text.Txt_UnderWay;
  };

  turnedDownTitle = () =>
    this.road.need('status').applicationStatus === 'CANCELLED'
      ? this.text.Hdr_Cancelled
      : this.text.Hdr_Rejected;

  /** What the bank has refused is no new limit. */
  resultLines = () => {
    // Only APPROVED calls the amount the new limit; for other statuses that still show it, it is a
    // possible one. The reference line is there in each case, the amount only when it is set and
    // the application isn't turned down.
    const { applicationId, applicationStatus, requestedCreditLimitAmount: limit } = this.road.need('status');
    const title = applicationStatus === 'APPROVED' ? this.text.Lbl_New : this.text.Lbl_Possible;
    return [
      { title: this.text.Lbl_Account, value: accountLabel(this.account) },
      ...(limit && !isTurnedDown(applicationStatus) ? [{ title, value: this.money(limit) }] : []),
      { title: this.text.Lbl_Reference, value: applicationId },
    ];
  };

  /**
   * Needs the basis, so it is for use after takeUp has set it.
   */
  private get account() {
    return this.road.need('basis').account;
  }

  /** An application that the bank has already goes on where it stands. */
  private takeUp(cardId: string) {
    // The basis is stored before any step is chosen, because the pages that follow read the
    // account. The rest pattern keeps status out of it, since a status in road would close the
    // form. An application handed in goes to stepFor; its profile refresh runs on its own, and a
    // failure there doesn't hold up the step. Otherwise the lvqPCLI110 rule decides between the
    // page for the limit alone and the full form.
    return this.withLoader(this.service.begin(cardId)).pipe(
      map(({ status, ...basis }) => {
        this.road.set({ basis });
        if (isHandedIn(status)) {
          // The bank may have decided since the customer has sent it.
          this.profiles.updateCustomer().subscribe({ error: () => {} });
          return this.stepFor(status);
        }
        return this.rule('lvqPCLI110') ? 'PCLI110' : 'PCLI200';
      }),
    );
  }

  /**
   * APPROVED is settled first and goes to PCLI700. For the rest, lacking documents means step 300,
   * ahead of whatever stepAfter would say. A 700 from stepAfter without APPROVED becomes PCLI800,
   * so the page for a granted limit is kept for a granted limit. The store flag is set and
   * loanEligibility cleared on each of these ways.
   */
  private stepFor(status: ApplicationStatus) {
    this.road.set({ status });
    this.appStore.addCustStore('nboRefreshRequired', true);
    this.loans.clear('loanEligibility');
    if (status.applicationStatus === 'APPROVED') return 'PCLI700';
    const step = lacksDocuments(status) ? '300' : stepAfter(status, true);
    return step === '700' ? 'PCLI800' : (`PCLI${step}` as const);
  }

  /**
   * An empty field is no error here; isFilledIn is what requires the income.
   */
  private amountView({ typed: value, amount }: Typed, hint?: string) {
    const error = value !== '' && !amount ? this.text.Err_Amount : undefined;
    return fieldView({ value, currency: this.account.currencyCode, hint, error });
  }

  private money(amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(this.account.currencyCode, amount);
  }
}

/**
 * Rows without an amount drop out in flatMap, and an empty list gives 0. Big adds in decimal, so
 * 0.1 and 0.2 make 0.3 and not 0.30000000000000004. toFixed without an argument keeps all the
 * decimals and avoids exponent notation.
 */
const sumOf = (all: readonly Typed[]): Decimal =>
  all
    .flatMap(({ amount }) => amount ?? [])
    .reduce((sum, amount) => sum.plus(amount), new Big(0))
    .toFixed() as Decimal;

const isTyped = ({ amount }: Typed): boolean => isPositive(amount);

/**
 * Brings the road into the shape that form.ts checks and builds from, so isFilledIn and
 * submitApplication judge and send the same values.
 */
const entriesOf = ({ limit, employerName, NOB, OCC }: Road): Entries => ({
  wantsAmount: limit.amount !== undefined,
  amount: limit.amount,
  passportNo: '',
  employerName,
  NOB,
  OCC,
});

/**
 * Income must be positive, while debts may be left out: rows of '' and a readable 300 pass, but
 * one row with text that gave no amount blocks the form.
 */
function isFilledIn(state: Road): boolean {
  const { basis, income, debts } = state;
  return (
    basis !== undefined &&
    isComplete(entriesOf(state), undefined, basis.account.creditLimitAmount, basis.options) &&
    isTyped(income) &&
    debts.every(({ typed, amount }) => typed === '' || amount !== undefined)
  );
}
