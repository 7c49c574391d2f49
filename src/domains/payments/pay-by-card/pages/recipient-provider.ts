/*
 * Leads the customer from the kind of payment to a payee whose details are complete and checked. A
 * chosen purpose goes through take into the road; then existingPayeeFlow loads earlier payees, or
 * askAboutRecipient learns what the form for a new one needs. The form is built anew from the
 * road's state: enter, pick and leaveField write to it, and fields and isComplete read it. goOn
 * runs the last checks in turn and names the next page, or leaves a fault at a field. The returned
 * words, such as 'payee' or 'details', tell the caller where to go.
 */
import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { isRefusal } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { Banks } from '../../shared/banks';
import { hasEmoji } from '../../shared/emoji';
import { purposeWith, tollwayMiscLocaleFilter } from '../business-content';
import {
  faceOf,
  groupTextOf,
  type MerchantGroup,
  merchantsOf,
  miscellaneous,
  purposesOf,
  type PurposeTab,
  purposeTabs,
  tabOf,
} from '../set-up/groups';
import { faultIn, type Field, isNumeric } from '../set-up/merchant-fields';
import {
  accountRules,
  condominiumField,
  fieldsOf,
  isToBeFound,
  knownOf,
  payeeOf,
  validateRecipNameFormat,
} from '../set-up/payee';
import {
  asksForBank,
  asksForRemark,
  branchToCheck,
  canGet,
  isAnswered,
  isNewAccount,
  learn,
  learnBillTypes,
  withInput,
  withPaidBill,
} from '../set-up/questions';
import { type Purpose, withRecipient } from '../set-up/set-up';
import { hasAccount, type RegisteredPayee } from '../records';
import { PayByCardProvider } from './provider-base';
import type { Picking } from './road';
import { billersTapped, IBANPage, purposeTapped } from './tags';
import { bankText, groupText, helpText, recipientText, startText, text } from './texts';

/**
 * Adds the key to FeatureRules for the type checker alone; it gives the rule no value.
 * validatePayee asks for it by this name.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The bank warns of new payees whose accounts were reported to it. */
    enableTollwaySuspiciousPayeeValidation: boolean;
  }
}

interface Choice {
  readonly group: MerchantGroup;
  readonly purpose: Purpose;
}

/**
 * Matched to Txt_Points by position, so the order counts, and a fourth point would have no icon.
 */
const icons = ['c-people', 'c-star', 'c-refresh'];
/**
 * The bank is kept in the road as a whole object under bank, not as a text in inputs. Code that
 * handles fields by id therefore has to treat this id apart, as rowOf, beginPicking and pick do.
 */
const bankField = 'bank';
const remarkField = 'remark';

/** What the customer pays by card, and to whom. */
export class TollwayFdm extends PayByCardProvider {
  private readonly bankList = inject(Banks);
  private readonly text = this.texts(text);
  private readonly recipientText = this.texts(recipientText);
  private readonly bankText = this.texts(bankText);
  private readonly groupText = this.texts(groupText);
  private readonly helpText = this.texts(helpText);
  private readonly startText = this.texts(startText);
  private readonly config = this.appStore.getGlobalConfig();
  private readonly rules = accountRules(this.config);

  begin = () => this.beginRoad();
  hasBegun = () => this.road.has('firstDay', 'content');
  isPicking = () => this.road.has('picking');

  points = () => this.startText.Txt_Points.map((title, index) => ({ title, imageIcon: icons[index] }));

  questions = () =>
    this.helpText.Questions.map(({ question, label }) => ({ question, answer: label.join(' ') }));

  /** None where the market has but one kind. */
  purposeTabs = () =>
    this.road.live(({ ActivePOPTab = 'payees' }) =>
      this.hasTabs
        ? (['payees', 'bills'] as const).map((tab) => ({
            title: tab === 'bills' ? this.groupText.Txt_TabBills : this.groupText.Txt_TabPayees,
            item: { layoutId: purposeTabs[tab] },
            selected: tab === ActivePOPTab,
            tab,
          }))
        : undefined,
    );

  /** Who comes back finds the tab that he has left. */
  getTabPOPList({ payload: { tab } }: Tap<{ readonly tab: { readonly tab: PurposeTab } }>): void {
    this.road.set({ ActivePOPTab: tab.tab });
  }

  /**
   * Counts different tabs, not groups: three groups of which two fall under 'payees' and one under
   * 'bills' give 2, so tabs are shown. Three groups under one tab give 1, and none are.
   */
  private get hasTabs(): boolean {
    return new Set(this.groups.map(tabOf)).size > 1;
  }

  /**
   * The counterpart of the tabs: with them this list is empty and the two below take its place,
   * without them it holds the purposes of both kinds.
   */
  purposes = () => (this.hasTabs ? of([]) : this.purposesUnder('payees', 'bills'));
  payeePurposes = () => this.purposesUnder('payees');
  billPurposes = () => this.purposesUnder('bills');

  /** By groups. Merchants of the network stand for themselves. */
  private purposesUnder = (...tabs: readonly PurposeTab[]) =>
    this.road.live(({ content, merchants }) =>
      content
        ? this.groups
            .filter((group) => tabs.includes(tabOf(group)))
            .flatMap((group) => {
              const all =
                faceOf(group) === 'merchant' ? merchantsOf(group, merchants) : purposesOf(group, content);
              // The first row of each group carries the group's heading. A group without purposes
              // yields no row and so no heading either. The payload keeps the group beside the
              // purpose, because choosePurpose needs its face to find the next page.
              return all.map(({ value, name, description: note }, index) => ({
                title: name,
                note,
                ...(index === 0 && { sectionTitle: groupTextOf(group, content).name }),
                payload: { group, purpose: { value, name } },
              }));
            })
        : [],
    );

  getTollwayPOPBtnSiteCatalyst = ({ group, purpose }: Choice) =>
    faceOf(group) === 'biller' ? billersTapped(purpose.name) : purposeTapped(purpose.name);

  /** Somebody whom he has paid before is chosen for a purpose, and goes with it. */
  choosePurpose({ payload: { group, purpose } }: Tap<Choice>) {
    // The purpose isn't known yet, so just the group is set. The customer picks the purpose from
    // others(), and chooseOther adds it.
    if (purpose.value === miscellaneous) {
      this.take({ group });
      return 'other' as const;
    }
    // No earlier payee goes with a new purpose. A merchant is itself the payee, so the page that
    // would ask for one is left out.
    this.take({ group, purpose, registered: undefined });
    return faceOf(group) === 'merchant' ? ('details' as const) : ('payee' as const);
  }

  /**
   * Puts a changed recipient into the road and drops what was found out about the former one. If
   * left, faults or payeeValidationId stayed, the new payee would show errors and a warning that
   * belong to somebody else.
   */
  private take(choice: Parameters<typeof withRecipient>[1]): void {
    this.road.set({
      ...withRecipient(this.road.state, choice),
      left: [],
      faults: {},
      payeeValidationId: undefined,
    });
  }

  hasGroup = () => this.road.has('group', 'content');

  others(): Observable<readonly { title: string; payload: Purpose }[]> {
    const { isTollwayMiscSubCategoryLocale: isLocal } = this.config.functionsEligible;
    const content = this.road.need('content');
    return this.service.apiPaymentsMiscelleanous().pipe(
      map((values) =>
        values.map((value) => {
          // What the customer reads may be translated, but value stays as the bank sent it.
          const name = isLocal ? tollwayMiscLocaleFilter(value, content) : value;
          return { title: name, payload: { value, name } };
        }),
      ),
    );
  }

  chooseOther({ payload: purpose }: Tap<Purpose>): void {
    this.take({ purpose, registered: undefined });
  }

  /**
   * The first page of those whom he has paid before. Who has paid nobody goes on to somebody new, and so can he whose
   * payees the bank doesn't list.
   */
  existingPayeeFlow() {
    if (!this.road.state.purpose) return 'start' as const;
    // morePayees adds to the list and goes on from nextStartIndex. Without this reset a second
    // visit would start in the middle or show the same payees twice.
    this.road.set({ payees: [], nextStartIndex: undefined, lacksPayees: false });
    return this.withLoader(learn(this.road.state, this.service)).pipe(
      switchMap((learnt) => {
        // Has to be in the road before morePayees runs, since canGet judges each payee by the
        // road's state.
        this.road.set(learnt);
        // This catches a failure of the payee list alone. If learn fails, the error goes on to the
        // caller, and no page is chosen.
        return this.morePayees().pipe(catchError(() => of(this.road.set({ lacksPayees: true }))));
      }),
      map(() => {
        // A list that failed to load also leads to 'payees', where lacksPayees can be shown and
        // the loading tried again. 'none' means that the bank did answer and nobody fits this
        // purpose.
        const { payees, lacksPayees } = this.road.state;
        return payees.length > 0 || lacksPayees ? ('payees' as const) : ('none' as const);
      }),
    );
  }

  /**
   * A failed call leaves payees and nextStartIndex as they were, so trying again asks for the very
   * page that was missed. The error isn't caught here.
   */
  existingPayeeRetry = (): Observable<void> => this.morePayees();

  /**
   * Loads pages until one brings somebody who fits, or until there are no more. If the first page
   * names index 'b' but has nobody suitable, it asks again with 'b' at once, so that the customer
   * doesn't get an answer with nothing new in it.
   */
  private morePayees(): Observable<void> {
    const { payees, nextStartIndex: from } = this.road.state;
    return this.withLoader(this.service.apiBillPaymentPayee(from)).pipe(
      switchMap(({ payeeList, nextStartIndex }) => {
        const found = payeeList.filter((payee) => canGet(this.road.state, payee));
        // An index that comes again would bring the same page for ever.
        const next = nextStartIndex === from ? undefined : nextStartIndex;
        // The new index has to be stored before morePayees calls itself, because the next round
        // reads both the list and the index from the road.
        this.road.set({ payees: [...payees, ...found], nextStartIndex: next, lacksPayees: false });
        return found.length > 0 || !next ? of(undefined) : this.morePayees();
      }),
    );
  }

  hasMorePayees = () => this.road.has('nextStartIndex');
  lacksPayees = () => this.road.live(({ lacksPayees }) => lacksPayees);

  payees = () =>
    this.road.live(({ payees }) =>
      payees.map((payee) => ({
        title: payee.payeeName,
        note: payee.displayAccountNumber,
        payload: payee,
      })),
    );

  choosePayee({ payload: payee }: Tap<RegisteredPayee>) {
    // A payee without an account is paid by bill, and his details have to be fetched first. With
    // an account, what the list holds is enough to go on.
    if (!hasAccount(payee)) return this.getEpscoExistingPayeeDetails(payee);
    this.take({ registered: payee });
    return 'details' as const;
  }

  private getEpscoExistingPayeeDetails(payee: RegisteredPayee) {
    // May find none, if the billers aren't loaded or none has this merchant number. The undefined
    // biller is then passed on as it is.
    const biller = this.road.state.billers?.find((one) => one.merchantNumber === payee.merchantNumber);
    return this.withLoader(
      forkJoin([this.service.apiBillPayeeDetails(payee.payeeId), learnBillTypes({ biller }, this.service)]),
    ).pipe(
      map(([details, { billTypes }]) => {
        // The former form's left and faults are cleared together with the new bill data, so that
        // the details page opens without old errors.
        this.road.set({ ...withPaidBill({ biller, billTypes }, details), left: [], faults: {} });
        return 'details' as const;
      }),
    );
  }

  /** The last bill was perhaps one that he had paid before. */
  chooseNewPayee(): void {
    // take comes first, so the question about the biller is put to the state with the new choice
    // in it. The inputs are emptied with the biller, because they answered that biller's
    // questions.
    this.take({ registered: undefined });
    if (this.road.state.biller)
      this.road.set({ biller: undefined, billTypes: undefined, billType: undefined, inputs: {} });
  }

  /** Asks what only the bank knows of whom he pays. */
  askAboutRecipient() {
    const { state } = this.road;
    const { content, again, purpose } = state;
    if (!content || !purpose) return 'start' as const;
    return this.withLoader(learn(state, this.service)).pipe(
      map((learnt) => {
        // An earlier payment has the bank's code alone.
        const named = again ? (purposeWith(purpose.value, content) ?? purpose) : purpose;
        // Stored in one step with what was learnt, so the page doesn't show the bare code in
        // between. If the content doesn't know the code, the purpose stays as it is.
        this.road.set({ ...learnt, purpose: named });
        return 'known' as const;
      }),
    );
  }

  getIBANPageSiteCatalyst = () => (this.rules.showIBAN ? IBANPage : undefined);

  purposeName = () => this.road.live(({ purpose }) => purpose?.name);

  known = () =>
    this.road.live((state) =>
      knownOf(state, this.recipientText).map(({ listFieldName, listFieldValue }) => ({
        title: listFieldName,
        value: listFieldValue,
      })),
    );

  fields = () => this.road.live(() => this.questionsNow.map((field) => this.rowOf(field)));

  /** The bank comes first, and what he writes to the payee last. */
  private get questionsNow(): readonly Field[] {
    // Puts together what is shown. Bank and remark are added here and are not part of ownFields,
    // which is why isComplete hands isAnswered the state and the rules besides ownFields.
    const { state } = this.road;
    const texts = this.recipientText;
    const bank: Field = { id: bankField, fieldName: texts.Lbl_Bank, inputType: 'dropdown' };
    const remark: Field = {
      id: remarkField,
      fieldName: texts.Lbl_Remark,
      inputType: 'text',
      fieldMinimumLength: 0,
      fieldMaximumLength: this.config.getMaxLength_Comment(),
    };
    return [
      ...(asksForBank(state, this.rules) ? [bank] : []),
      ...this.ownFields,
      ...(asksForRemark(state, this.rules) ? [remark] : []),
    ];
  }

  private get ownFields(): readonly Field[] {
    const { content, purpose } = this.road.state;
    const display = content?.Tollway_AXSMerchantDisplay[purpose?.value ?? ''];
    return fieldsOf(this.road.state, { rules: this.rules, display }, this.recipientText);
  }

  private rowOf(field: Field) {
    const { id, fieldName, inputType, fieldMaximumLength: maxLength } = field;
    const { inputs, bank } = this.road.state;
    const value = id === bankField ? bank?.bankName : inputs[id];
    const error = this.errorIn(field, value);
    if (inputType === 'dropdown')
      return {
        dropdownTitle: fieldName,
        dropdownValue: field.listFieldValueArray?.find((one) => one.value === value)?.label ?? value,
        dropdownIcon: 'c-chevron-down',
        errorHint: error,
        kvPayload: id,
      };
    const typed = fieldView({ value, error });
    return {
      ...typed,
      titleText: fieldName,
      maxLength,
      inputList: {
        ...typed.inputList,
        ...(isNumeric(field) && { inputMode: 'numeric', restrictType: 'NumericOnly' }),
      },
      kvPayload: id,
    };
  }

  /**
   * Picks one message by rank. An emoji in the remark is reported while he is still typing; a
   * fault of form waits until he has left the field; what the bank or a rule said comes last. A
   * field left with a faulty form thus shows that fault even if faults holds another for it.
   */
  private errorIn(field: Field, value?: string): string | undefined {
    const { left, faults } = this.road.state;
    if (field.id === remarkField && hasEmoji(value ?? '')) return this.text.Err_Remark;
    const fault = left.includes(field.id) ? faultIn(field, value) : undefined;
    return fault
      ? fillIn(this.recipientText.Txt_Faults[fault], { count: field.fieldMinimumLength ?? 1 })
      : faults[field.id];
  }

  enter({ payload: input }: Tap<string>, id: string): void {
    const { faults } = this.road.state;
    // A changed value makes the old objection to this field void, while those to other fields
    // stay. The empty text counts as no fault.
    this.road.set({ ...withInput(this.road.state, id, input), faults: { ...faults, [id]: '' } });
  }

  leaveField(_: unknown, id: string): void {
    const { left } = this.road.state;
    // Leaving a field twice must not enter it twice, and later typing doesn't take it off the
    // list.
    if (!left.includes(id)) this.road.set({ left: [...left, id] });
  }

  /**
   * For a new account exactly one of these two holds, depending on showIBAN. For anybody else
   * neither does.
   */
  asksForAccount = () => this.road.live((state) => isNewAccount(state) && !this.rules.showIBAN);
  asksForIban = () => this.road.live((state) => isNewAccount(state) && this.rules.showIBAN);

  beginPicking(_: unknown, id: string) {
    if (id === bankField) {
      const label = this.bankText.Hdr_TollwayReg_BankList_Bank;
      return this.withLoader(this.bankList.getBankList()).pipe(
        map((banks) => {
          // Two banks may have one name.
          const options = banks.map(({ bankName }, place) => ({ value: String(place), label: bankName }));
          // Options and banks have to keep the same order, since an option's value is the bank's
          // place in this list. pick turns that place back into the bank.
          this.road.set({ banks });
          return this.showList({ id, label, options });
        }),
      );
    }
    // An id that no field has opens an empty list without a title instead of failing.
    const field = this.ownFields.find((one) => one.id === id);
    const options = field?.listFieldValueArray ?? [];
    return this.showList({ id, label: field?.fieldName ?? '', options });
  }

  /** Who closes it without a choice is told what is wrong. */
  private showList(picking: Picking): 'picking' {
    // The picker's page reads title and options from the road, so picking has to be there before
    // 'picking' is returned.
    this.road.set({ picking });
    this.leaveField(undefined, picking.id);
    return 'picking';
  }

  pickerTitle = () => this.road.need('picking').label;

  pickerOptions() {
    const { id, options } = this.road.need('picking');
    const { banks = [], bank, inputs } = this.road.state;
    // If no bank matches the chosen one, findIndex gives -1, and '-1' equals no option's value, so
    // nothing is marked.
    const chosen = id === bankField ? String(banks.findIndex((one) => isSame(one, bank))) : inputs[id];
    return options.map(({ value, label }) => ({
      title: label,
      isChosen: value === chosen,
      payload: value,
    }));
  }

  pick({ payload: input }: Tap<string>): Observable<void> {
    const { id } = this.road.need('picking');
    // enter comes first because learnBillTypes reads the state with the new choice. If the call
    // fails, the choice stays and the fault appears at its field.
    if (id !== bankField) {
      this.enter({ payload: input }, id);
      return this.withLoader(learnBillTypes(this.road.state, this.service)).pipe(
        map((learnt) => this.road.set(learnt)),
        // Chosen again, the company is asked for again.
        catchError(() => of(this.faulty(id, this.recipientText.Err_Load))),
      );
    }
    // The input is a place in the list: '2' takes the third bank. An objection to the branch code
    // was raised against the former bank, so it goes, too.
    const { banks = [], faults } = this.road.state;
    return of(this.road.set({ bank: banks[Number(input)], faults: { ...faults, branchCode: '' } }));
  }

  isToBeFound = () => this.road.live((state) => isToBeFound(state));
  canFind = () => this.road.live(({ inputs }) => Boolean(inputs[condominiumField]));

  /** Asks the bank whose condominium has this number. */
  findPropertyClicked(): Observable<void> {
    const number = this.road.state.inputs[condominiumField] ?? '';
    // The number asked for is kept with the answer, so that the two can be compared later.
    return this.withLoader(this.service.apiCondominiumDetailsInquiry(number)).pipe(
      map((condominium) => this.road.set({ condominium: { ...condominium, number } })),
      catchError((error: unknown) => {
        // A refusal means that the bank knows no such number. After another failure nobody can say
        // so, and the customer is told that the search didn't take place.
        const { Err_TollwayReg_RcptDtInput_MCSTNum: unknown, Err_CondominiumNotSought: notSought } =
          this.recipientText;
        return of(this.faulty(condominiumField, isRefusal(error) ? unknown : notSought));
      }),
    );
  }

  isComplete = () =>
    this.road.live((state) => isAnswered(state, this.ownFields, this.rules) && !this.lacksBranch);

  /**
   * Holds the customer back just where branches are checked and the account is new. There,
   * branchToCheck has to yield a bank and a code before goOn can ask about them.
   */
  private get lacksBranch(): boolean {
    const { state } = this.road;
    return this.rules.checksBranch && isNewAccount(state) && !branchToCheck(state, this.rules);
  }

  /** A name has to be whole in some markets, the bank has to have the branch, and nobody is to be cheated. */
  goOn(): Observable<'amount' | 'suspicious' | undefined> {
    // The checks go from cheap to dear: the name without a call, then the branch, then the payee.
    // The first fault ends the chain, and undefined keeps the customer on the page with the
    // message at its field.
    const { state } = this.road;
    const texts = this.recipientText;
    const isNamed = isNewAccount(state) && this.rule('checkRecNameFull');
    const fault = isNamed && validateRecipNameFormat(state.inputs['payeeName'] ?? '');
    if (fault) return of(this.faulty('payeeName', texts[fault]));
    const branch = branchToCheck(state, this.rules);
    if (!branch) return this.validatePayee();
    return this.withLoader(
      this.service.bankBranchValidation(branch.bank.bankIdentifierCode, branch.code),
    ).pipe(
      catchError(() => of(undefined)),
      switchMap((isKnown) => {
        // There are three outcomes: true goes on to the payee, false means that the bank doesn't
        // know the branch, and undefined comes from a failed call. The strict comparison with
        // false keeps the last two apart.
        if (isKnown) return this.validatePayee();
        const { Lbl_TollwayReg_RcptDtInput_BranchCode_Error: unknown, Err_BranchNotChecked } = texts;
        return of(this.faulty('branchCode', isKnown === false ? unknown : Err_BranchNotChecked));
      }),
    );
  }

  /** Whom he has paid before he knows. */
  private validatePayee(): Observable<'amount' | 'suspicious' | undefined> {
    const { state } = this.road;
    // Without the rule, or for a payee already known, no call is made and the way leads straight
    // to the amount.
    if (!isNewAccount(state) || !this.rule('enableTollwaySuspiciousPayeeValidation')) return of('amount');
    return this.withLoader(this.service.validatePayee(payeeOf(state).number)).pipe(
      map((payeeValidationId) => {
        // Set without an id, too, so that a warning from an earlier check doesn't outlast a clear
        // answer. With an id the review page shows its disclaimer.
        this.road.set({ payeeValidationId });
        return payeeValidationId ? ('suspicious' as const) : ('amount' as const);
      }),
      catchError(() => of(this.faulty('accNo', this.text.Err_PayeeNotChecked))),
    );
  }

  isSuspicious = () => this.road.has('payeeValidationId');

  /** Shows at the field what stands against it. */
  private faulty(id: string, fault: string): undefined {
    // Keeps the faults of other fields. The returned undefined serves callers as the result that
    // leads to no next page.
    this.road.set({ faults: { ...this.road.state.faults, [id]: fault } });
    return undefined;
  }
}
