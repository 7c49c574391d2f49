/*
 * Keeps the payers, the banks and what the customer has chosen or typed, and feeds the payer pages
 * from them. The state lives in the road, not in fields of the class: begin starts it over with
 * the values given, while set adds to what is there. Calls store their reply first and then return
 * a key, by which the page picks the next step. Registering and deleting share their handling of
 * failures through the change getter and leave the lines of the result page under "done".
 */
import type { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { joinedWith } from '../shared/parts';
import { plainNumber } from '../shared/typed';
import { MoneyPullerProvider } from './provider-base';
import type { Bank, Payer } from './records';

/** Account numbers of the country's banks. */
const longestNumber = 20;
/**
 * Digits only, from 8 to 20 of them: "1234567" is too short, "12345678" will do, and 21 digits are
 * too many. Nothing typed counts as empty and fails.
 */
const isAccountNumber = (typed = ''): boolean => /^\d{8,}$/.test(typed) && typed.length <= longestNumber;

/** The accounts at other banks that may be debited: the customer registers them, and deletes them. */
export class MoneyPullerPayersFdm extends MoneyPullerProvider {
  isBegun = () => this.road.has('payers');
  hasBanks = () => this.road.has('banks');
  hasPayer = () => this.road.has('payer');
  hasPayers = () => this.road.live(({ payers }) => Boolean(payers?.entries.length));
  /**
   * False as well while no list is loaded, because undefined is not 0.
   */
  hasNoPayers = () => this.road.live(({ payers, areUntold }) => payers?.entries.length === 0 && !areUntold);
  areUntold = () => this.road.live(({ areUntold }) => areUntold === true);

  getPayerList() {
    return this.load(this.api.getPayerList(), {
      ok: ({ entries, nextStartIndex }) => {
        // A missing list is stored as an empty one, so that the pages can go on, and areUntold
        // keeps the difference.
        this.road.begin({ payers: { entries: entries ?? [], nextStartIndex }, areUntold: !entries });
        return 'PAYERS';
      },
    });
  }

  hasMorePayers = () => this.road.live(({ payers }) => payers?.nextStartIndex !== undefined);

  loadMorePayers() {
    // Held on to for two reasons: it gives the index to go on from, and it shows later whether the
    // list is still the same.
    const before = this.road.need('payers');
    return this.load(this.api.getPayerList(before.nextStartIndex), {
      ok: ({ entries, nextStartIndex }) => {
        const more = { entries: needed(entries), nextStartIndex };
        // If the list was loaded anew while this call ran, these entries continue an older one and
        // are dropped. "MORE" is returned all the same.
        if (this.road.state.payers === before) this.road.set({ payers: joinedWith(before, more) });
        return 'MORE';
      },
    });
  }

  payerList = () =>
    this.road.live(({ payers }) =>
      payers?.entries.map((payer) => ({
        title: payer.bankName,
        note: payer.displayAccountNumber,
        imageIcon: 'c-bank',
        payload: payer,
      })),
    );

  /** Nothing that was chosen or typed for another payer stays. */
  payerClick({ payload: payer }: Tap<Payer>): void {
    this.road.begin({ payers: this.road.state.payers, payer });
  }

  bankSetup() {
    return this.load(this.api.getBankList(), {
      ok: (banks) => {
        // Keeps the payers so that the list needn't be loaded again, and drops any bank or number
        // from an earlier registration.
        this.road.begin({ payers: this.road.state.payers, banks });
        return 'BANKS';
      },
    });
  }

  selectedBank = () => this.road.live(({ bank }) => ({ chosen: bank?.bankName }));

  /**
   * While no bank is chosen the comparison is with undefined, so none is marked.
   */
  bankList = () =>
    this.road.state.banks?.map((bank) => ({
      title: bank.bankName,
      isChosen: bank.bankCode === this.road.state.bank?.bankCode,
      payload: bank,
    }));

  optionListEmitter({ payload: bank }: Tap<Bank>): void {
    this.road.set({ bank });
  }

  /**
   * Complains only of a number that is too long, since a short one may still be growing: 5 digits
   * show no error, though canRegister stays false, and 21 turn the hint into the error.
   */
  accountNumberField = () =>
    this.road.live(({ accountNumber: value = '' }) => {
      const hint = this.text.bank.Txt_MoneyPuller_AccountNumberHint;
      return fieldView({ value, hint, error: value.length > longestNumber ? hint : undefined });
    });

  /**
   * The number is stored in its plain form, which is the one checked, reviewed and sent.
   */
  enterAccountNumber({ payload }: Tap<string>): void {
    this.road.set({ accountNumber: plainNumber(payload) });
  }

  canRegister = () =>
    this.road.live(({ bank, accountNumber }) => bank !== undefined && isAccountNumber(accountNumber));

  formatAccountReg = (): readonly Line[] => [
    { title: this.text.manage.Txt_MYMoneyPullerManage_600_Bank, value: this.road.need('bank').bankName },
    {
      title: this.text.manage.Txt_MoneyPullerManage_600_AccountNumber,
      value: this.road.need('accountNumber'),
    },
  ];

  register() {
    const { bankName } = this.road.need('bank');
    const displayAccountNumber = this.road.need('accountNumber');
    const request = this.api.registerPayer(this.road.need('bank'), displayAccountNumber);
    return this.send(request, {
      ...this.change,
      // Comes after the shared handlers. The reply is spread last, so a bank name or number that
      // it holds wins over what the customer chose or typed.
      ok: (payer) => {
        this.road.set({ done: this.linesOf({ bankName, displayAccountNumber, ...payer }) });
        return 'MPRegisterSucess';
      },
    });
  }

  /** As the bank has it now. */
  getInstructionData() {
    // The updated payer takes the place of the tapped one, so the confirm sheet and deletePayer
    // both work with it.
    return this.load(this.api.getInstructionData(this.road.need('payer')), {
      ok: (payer) => {
        this.road.set({ payer });
        return 'INSTRUCTION';
      },
    });
  }

  instruction = (): readonly Line[] => this.linesOf(this.road.need('payer'));

  deletePayer() {
    // Read before the call, so the result shows the payer that was sent for deletion.
    const payer = this.road.need('payer');
    return this.send(this.api.deletePayer(payer), {
      ...this.change,
      ok: () => {
        this.road.set({ done: this.linesOf(payer) });
        return 'MPDeleteSucess';
      },
    });
  }

  /**
   * Refusals go through refuse, which stores the reason and returns the key "refused" that both
   * pages map.
   */
  private get change() {
    return {
      stepUp: 'MoneyPuller',
      whereToLook: { text: this.text.manage.Txt_MoneyPuller_LookAtPayers },
      failed: (why: CallFailure) => this.refuse(why),
    };
  }

  /**
   * Asks for no registrationReferenceId, because register puts its lines together from the bank
   * and the number.
   */
  private linesOf({
    bankName,
    displayAccountNumber,
  }: Omit<Payer, 'registrationReferenceId'>): readonly Line[] {
    return [
      { title: this.text.manage.Txt_MYMoneyPullerManage_600_Bank, value: bankName },
      { title: this.text.manage.Txt_MoneyPullerManage_600_AccountNumber, value: displayAccountNumber },
    ];
  }
}
