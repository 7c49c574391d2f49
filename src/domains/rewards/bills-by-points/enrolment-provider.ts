/*
 * Keeps what the customer picks on the way to an enrolment and turns it into what the pages show.
 * beginEnrolment comes first, as it stores the merchants and cards that the rest works on.
 * Handlers of taps then replace parts of this shared state, and the views are worked out from it.
 * Which merchants and account numbers count is decided by the plain functions of ./enrolment; at
 * the end, enrol sends the bills that are still ticked.
 */
import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import { proposed } from '#base/told';
import { accountBy } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import type { Entry } from '#lumora/widgets/core/event-types';
import { earnedWordsOf } from '../shared/earned-words';
import { earnedText } from '../shared/page-texts';
import { RewardCards } from '../shared/reward-cards';
import {
  type Enrolling,
  groups,
  isTaken,
  isWhole,
  merchantsToAdd,
  toEnrol,
  withAccount,
  withMerchant,
} from './enrolment';
import {
  type Merchant,
  type MerchantType,
  merchantTypes,
  type PointsCard,
  QuadrelleMerchantService,
} from './merchants';
import { text } from './texts';

/**
 * The types as they appear in text keys, without the space: 'Town Council' leads to
 * Lbl_TownCouncil and Btn_TownCouncil.
 */
const typeKeys = { Telco: 'Telco', 'Town Council': 'TownCouncil' } as const;

/** Enrols the customer with merchants, so that the points of a card can pay their bills. */
export class QuadrelleEnrolmentFdm extends LumoraProviderBase {
  private readonly merchants = inject(QuadrelleMerchantService);
  private readonly rewardCards = inject(RewardCards);
  private readonly text = this.texts(text);
  private readonly inWords = earnedWordsOf(this.texts(earnedText));
  /**
   * The selection and the number start out empty rather than missing, so code that filters or
   * measures them needs no check. The lists and the card are missing until beginEnrolment.
   */
  private readonly enrolling = this.pageRoad((): Enrolling => ({ selected: [], accountNumber: '' }));

  isEnrolling = () => this.enrolling.has('merchants');
  isAdding = () => this.enrolling.has('merchants', 'currMerchantType');
  /**
   * With four digits expected, '0042' is enough and '042' is not. A merchant that is already
   * ticked fails whatever is typed.
   */
  canAdd = () => this.enrolling.live(isWhole);
  /**
   * Bills that were added but unticked don't count, so unticking the last one disables the button.
   */
  canEnrol = () => this.enrolling.live((state) => toEnrol(state).length > 0);
  hasSelected = () => this.enrolling.live(({ selected }) => selected.length > 0);

  beginEnrolment() {
    return this.load(this.merchants.getRewardsQuadrelleMerchantList(), {
      ok: ({ merchantList, cards }) => {
        const chosen = this.rewardCards.chosenOf(cards);
        // Compares by identity, so a card matches only if chosenOf returns an object from this
        // very list.
        const card = proposed(cards, (one) => one === chosen);
        // Stored before the outcome is returned, so that the page finds its state when 'ready'
        // lets it open.
        this.enrolling.begin({ merchants: merchantList, cards, card });
        return cards.length > 0 ? 'ready' : 'noCard';
      },
    });
  }

  cardField = () => this.enrolling.live(({ card }) => ({ chosen: card?.title }));

  /** Named for the partner and the looks of the card. */
  cardPicture = () =>
    this.enrolling.live(({ card }) => {
      const { orgCode, cardlogo } = accountBy(this.profile, card?.cardId) ?? {};
      // Both values are parts of the file name, so without either there is no picture instead of a
      // path to nowhere.
      if (!orgCode || !cardlogo) return undefined;
      return { imgSrc: `regional/${orgCode}_${cardlogo}.png`, a11yUIUXAria: { imgSrc: { alt: '' } } };
    });

  cardPoints = () =>
    this.enrolling.live(
      ({ card }) => card && [{ title: this.text.Lbl_Available, value: this.pointsOf(card) }],
    );

  cardOptions = () =>
    this.enrolling.state.cards?.map((card) => ({
      title: card.title,
      value: this.pointsOf(card),
      isChosen: card === this.enrolling.state.card,
      payload: card,
    }));

  cardSelectIndexUpd({ payload: card }: Tap<PointsCard>): void {
    this.enrolling.set({ card });
  }

  selectedMerchants() {
    return this.enrolling.live(({ selected }) => ({
      multiSelectOptions: groups.flatMap((type) => {
        const options = selected
          .filter(({ merchant }) => merchant.merchantType === type)
          .map(({ merchant, accountNumber, selected: checked }) => ({
            title: merchant.merchantDescription,
            value: accountNumber,
            checkboxInputs: { checked },
          }));
        const checkboxGrpTitle = type && this.text[`Lbl_${typeKeys[type]}`];
        return options.length > 0 ? [{ checkboxGrpTitle, options }] : [];
      }),
    }));
  }

  selectedListCheckedChange({ payload }: Tap<Entry & { readonly checked: boolean }>): void {
    const { selected } = this.enrolling.state;
    this.enrolling.set({
      selected: selected.map((one, place) =>
        place === payload.index ? { ...one, selected: payload.checked } : one,
      ),
    });
  }

  merchantTypes = () =>
    merchantTypes.map((type) => ({ title: this.text[`Btn_${typeKeys[type]}`], payload: type }));

  getMerchantNameOptionsByType({ payload: currMerchantType }: Tap<MerchantType>): void {
    // A merchant left over from the type picked before could otherwise be added here without being
    // among the options.
    this.enrolling.set({ currMerchantType, merchant: undefined, accountNumber: '' });
  }

  merchantField = () => this.enrolling.live(({ merchant }) => ({ chosen: merchant?.merchantDescription }));

  merchantOptions = () =>
    merchantsToAdd(this.enrolling.state).map((merchant) => ({
      title: merchant.merchantDescription,
      value: this.enrolling.state.selected.find((one) => one.merchant === merchant)?.accountNumber,
      isChosen: merchant === this.enrolling.state.merchant,
      payload: merchant,
    }));

  chooseMerchant({ payload: merchant }: Tap<Merchant>): void {
    // Goes through withMerchant because a number typed for another merchant must be dropped with
    // it.
    this.enrolling.set(withMerchant(this.enrolling.state, merchant));
  }

  accountNumberField() {
    return this.enrolling.live((state) => {
      const { merchant, accountNumber: value } = state;
      const { accountDigits: count } = merchant ?? {};
      const hint = count === undefined ? undefined : fillIn(this.text.Txt_Digits, { count });
      // Only a number that is too long counts as an error while typing. With four digits expected,
      // '00421' turns the hint into an error, while '004' just keeps the button disabled. A
      // merchant that is already ticked takes precedence over both.
      const error = count !== undefined && value.length > count ? hint : undefined;
      const view = fieldView({
        value,
        hint,
        error: merchant && isTaken(state) ? this.text.Err_Taken : error,
      });
      const digitsOnly = { inputMode: 'numeric', restrictType: 'NumericOnly' } as const;
      // Without a known count, the field stays open to letters, as isWhole accepts them in that
      // case.
      return count === undefined ? view : { ...view, inputList: { ...view.inputList, ...digitsOnly } };
    });
  }

  enterAccountNumber({ payload: accountNumber }: Tap<string>): void {
    this.enrolling.set({ accountNumber });
  }

  addAccount(): void {
    // The new selection is worked out while the merchant and the number are still in the state.
    // Clearing the type makes isAdding false.
    this.enrolling.set({ selected: withAccount(this.enrolling.state), currMerchantType: undefined });
  }

  enrolmentSummary = () => [
    { title: this.text.Lbl_Card, value: this.enrolling.need('card').title },
    ...toEnrol(this.enrolling.state).map(({ merchant, accountNumber }) => ({
      title: merchant.merchantDescription,
      value: accountNumber,
    })),
  ];

  enrol() {
    const { cardId } = this.enrolling.need('card');
    // Account numbers stay strings all the way, since '0042' would lose its zeros as a number.
    const merchants = toEnrol(this.enrolling.state).map(({ merchant, accountNumber }) => ({
      merchantNumber: merchant.merchantNumber,
      utilityAccountNumberFirst: accountNumber,
    }));
    return this.send(this.merchants.enrol(cardId, merchants), {
      stepUp: 'quadrelleEnrol',
      ok: () => {
        this.toast(this.text.Txt_Enrolled, { variation: 'positive' });
        return 'enrolled';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  private pointsOf = ({ points, rewardCategoryCode }: PointsCard): string =>
    this.inWords(points, rewardCategoryCode);
}
