/*
 * Keeps the state of one visit to the transfer limits and turns it into what the pages show. The
 * inquiry begins the visit and loads the limits, a tap on a tile stores the chosen one, and typing
 * stores the text and, if it is allowed, the amount. The update sends the chosen kind with that
 * amount and stores the result for the success page. Later steps fetch their values with need, so
 * they rely on the earlier ones having run.
 */
import { map } from 'rxjs';
import { inject } from '@angular/core';
import Big from 'big.js';
import { type Decimal, withCurrency } from '#base/money';
import { fillIn, joined } from '#base/text';
import { LimitsApi } from './limits-api';
import { numberToCall } from '#business/call-us';
import { accountsIn } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { areAllOfBank, blockedRelationships, faultOf, type Limit, limitsIn, limitTypes } from './limits';
import { limitTag } from './tags';
import { text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Those who hold an account with or for others can't change their transfer limits. */
    enableManageLimitsModule: boolean;
  }
}

interface Limits {
  readonly limits: readonly Limit[];
  /** The phone's payment settings have opened the pages. */
  readonly cameFromPayments?: boolean;
  /**
   * The limit as it stood in the list when its tile was tapped.
   */
  readonly chosen?: Limit;
  /**
   * Kept even when it is not allowed, so that the field can show it together with its error.
   */
  readonly typed?: string;
  /** What is typed, while it may be the new limit. */
  readonly amount?: Decimal;
  /**
   * A copy of the chosen limit with the new amount as its current one. The entry in limits keeps
   * the old amount until the next inquiry.
   */
  readonly updated?: Limit;
}

/** How much the customer can send and pay in a day. */
export class LimitManageFdm extends LumoraProviderBase {
  private readonly api = inject(LimitsApi);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((): Limits => ({ limits: [] }));

  hasLimit = () => this.road.has('chosen');
  hasAmount = () => this.road.has('amount');
  isUpdated = () => this.road.has('updated');

  /** Who comes back from a change brings no parameters: the link has said only once where he came from. */
  manageTransferLimitInquiry({ params }: Entry) {
    // With entry=2 in the link the flag becomes true, with other parameters false, and with none
    // it stays as it was. It has to be read before begin starts the visit anew.
    const isNew = Object.keys(params).length > 0;
    const cameFromPayments = isNew ? params['entry'] === '2' : this.road.state.cameFromPayments;
    this.road.begin({ cameFromPayments });
    // The relationships are looked at only where the rule is on, and then before the bank is asked
    // anything.
    if (this.rule('enableManageLimitsModule') && this.manageTransferLimitValidation())
      return 'notAlone' as const;
    const inquiry = this.api
      .getTransferLimitInquiry()
      .pipe(map((told) => limitsIn(told, this.lumoraRules.transactionLimit)));
    return this.load(inquiry, {
      ok: (limits) => {
        this.road.set({ limits });
        // An answer that succeeds but holds no kind that the app knows counts as a failure, since
        // the list would be empty.
        return limits.length > 0 ? 'LUMORA_LIMIT_MANAGE_SUCCESS' : 'LUMORA_LIMIT_MANAGE_FAIL';
      },
      failed: () => 'LUMORA_LIMIT_MANAGE_FAIL',
    });
  }

  /**
   * A limit of which the bank doesn't tell whose it is counts as possibly his own, so for the
   * kinds paid at home it makes this false. An empty list gives true.
   */
  getTitleShowDetails = () => areAllOfBank(this.road.state.limits);

  tiles = () =>
    this.road.live(({ limits }) =>
      limits.map((limit, place) => {
        const keys = limitTypes[limit.limitType];
        // The limits come in the order of limitTypes, where kinds of one section stand together.
        // So comparing with the one before is enough to put the title on the first tile only, even
        // if the bank leaves out the section's first kind.
        const before = limits[place - 1];
        const isSameSection = before !== undefined && limitTypes[before.limitType].section === keys.section;
        return {
          sectionTitle: isSameSection ? undefined : this.text[keys.section],
          title: this.text[keys.title],
          note: this.text[keys.about],
          value: this.formatValue(limit.current),
          payload: limit,
        };
      }),
    );

  navigateToEditPage({ payload: chosen }: Tap<Limit>): void {
    // The other three are cleared so that an amount allowed for one limit can't be confirmed for
    // another.
    this.road.set({ chosen, typed: undefined, amount: undefined, updated: undefined });
  }

  getEditLimitType = () => this.text[limitTypes[this.road.need('chosen').limitType].heading];
  getEditLimitTypeDesc = () => this.text[limitTypes[this.road.need('chosen').limitType].about];

  amountField = () =>
    this.road.live(({ chosen, typed, limits }) => {
      if (!chosen) return undefined;
      const amount = this.appUtils.readTyped(typed);
      // The fault is either the key of a text or one of the names 'minimum' and 'maximum', and
      // errors holds both sorts. With a least amount of 10, typing 5 gives 'minimum' and so the
      // sentence with 10 in it.
      const fault = amount && faultOf(amount, chosen, limits);
      const errors = {
        ...this.text,
        minimum: fillIn(this.text.Lbl_MinLimitBelow_Error2, { amount: this.formatValue(chosen.minLimit) }),
        maximum: `${this.text.Lbl_Fasttransfers_MaxLimit_Desc} ${this.formatValue(chosen.maxLimit)}`,
      };
      return fieldView({
        value: typed,
        currency: this.appUtils.getLocalCurrency(),
        decimals: 0,
        hint: chosen.maxLimit && errors.maximum,
        error: fault && errors[fault],
      });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    const chosen = this.road.need('chosen');
    const amount = this.appUtils.readTyped(typed);
    // Compared as numbers, so 5000 is the same as 5000.00. Typing the present limit shows no
    // error, but it leaves no amount either, and Save stays disabled.
    const isAsNow = amount && chosen.current && new Big(amount).eq(chosen.current);
    const isAllowed = amount && !isAsNow && !faultOf(amount, chosen, this.road.state.limits);
    this.road.set({ typed, amount: isAllowed ? amount : undefined });
  }

  currentLimit = () => [
    { title: this.text.Lbl_CurrentLimit, value: this.formatValue(this.road.need('chosen').current) },
  ];
  summary = () => [
    ...this.currentLimit(),
    { title: this.text.Lbl_NewLimit, value: this.formatValue(this.road.need('amount')) },
  ];

  updateLimit() {
    const [chosen, amount] = [this.road.need('chosen'), this.road.need('amount')];
    return this.send(this.api.callLimitApi(chosen.limitType, amount), {
      stepUp: 'manageTransferLimit',
      ok: () => {
        // Stored before 'updated' is returned, because the success page asks isUpdated on entry.
        this.road.set({ updated: { ...chosen, current: amount } });
        return 'updated';
      },
      // The cool-off period has a sheet of its own, which names the number to call and ends at the
      // list.
      failed: (why) => (why.customCode === 'limitUnderCoolOffPeriod' ? 'denied' : refused(why, this.text)),
    });
  }

  getBSSuccessPageContent() {
    const updated = this.road.need('updated');
    const amount = this.formatValue(updated.current);
    const reminder = fillIn(this.text.Txt_Updated, { title: this.titleOf(updated), amount });
    const further = this.rule('enableManageLimitsModule') && this.text.Txt_LimitmaintainSuccess_Desc;
    return joined(' ', reminder, further);
  }

  getDenyErrorpageContent = () => fillIn(this.text.Lbl_LimitUpdate_Desc2, { number: numberToCall() });

  getLimitArrowSiteCatalyst = (limit: Limit) => limitTag(this.titleOf(limit));

  getBackArrowEvent() {
    if (!this.road.state.cameFromPayments) return 'leave';
    // The pages stay below the phone's screen.
    this.road.begin();
    return 'payments';
  }

  private titleOf = ({ limitType }: Limit): string => this.text[limitTypes[limitType].title];

  private manageTransferLimitValidation(): boolean {
    // One such account is enough, whatever the others are. An account without a relationship type
    // doesn't block.
    return accountsIn(this.profile).some(({ relationshipType = '' }) =>
      blockedRelationships.includes(relationshipType),
    );
  }

  /** Whole amounts without decimals. A limit that has some is not rounded to more than can be sent. */
  private formatValue(amount: Decimal | undefined): string {
    // 5000.00 leaves no remainder and is written with 0 decimals, while 5000.50 leaves 0.5 and
    // gets the formatter's own number of them. A missing amount gives NaN, which also leads to 0,
    // and it gets no currency below.
    const written = this.appUtils.formatAmount(amount, Number(amount) % 1 ? undefined : 0);
    return amount ? withCurrency(this.appUtils.getLocalCurrency(), written) : written;
  }
}
