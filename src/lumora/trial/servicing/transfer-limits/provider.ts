/*
 * Lets a customer see the daily transfer limits and change one of them. The inquiry loads the
 * limits into `road`, a tap on a tile stores the chosen one, typing stores the amount, and the
 * update sends both and keeps the result for the success page. Later methods ask for these values
 * with `need`, so they rely on the earlier steps having run. The limits and their texts come from
 * limits.ts, as does `faultOf`, which judges an amount both for the field and for the state.
 */
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import type { ServiceReply } from '#core/calls/reply';
import { cta } from '#lumora/builders';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { blockedRelationships, faultOf, type Limit, limitTypes } from './limits';
import { name, text } from './texts';

/**
 * Adds the rule to the shared interface, so that `this.rule` knows its name.
 */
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
  readonly chosen?: Limit;
  /**
   * Kept exactly as entered, even when it is no allowed amount, so that the field can show it
   * again beside its error.
   */
  readonly typed?: string;
  /** What is typed, while it may be the limit. */
  readonly amount?: Decimal;
  readonly updated?: Limit;
}

export class LimitManageFdm extends LumoraProviderBase {
  private readonly text = this.texts(text);
  private readonly road = this.flow((): Limits => ({ limits: [] }));

  /**
   * These three tell whether a step has left its value, before a page calls a method that needs
   * it.
   */
  hasLimit = () => this.road.has('chosen');
  hasAmount = () => this.road.has('amount');
  isUpdated = () => this.road.has('updated');

  /**
   * The parameter counts only while the state holds no value yet. On a later entry the stored one
   * wins, even if it is false, because a default replaces nothing but undefined. It must be read
   * before `begin` starts the flow anew.
   */
  manageTransferLimitInquiry({ params }: Entry) {
    const { cameFromPayments = params['entry'] === '2' } = this.road.state;
    this.road.begin({ cameFromPayments });
    // Comes before the request, so a blocked customer gets the failure page without a call to the
    // bank. Both must hold: with the rule off, the accounts aren't looked at.
    if (this.rule('enableManageLimitsModule') && this.isBlocked()) return 'LUMORA_LIMIT_MANAGE_FAIL' as const;
    return this.load(this.lumoraController.post<ServiceReply<Limit[]>>('transferLimits', 'inquiry'), {
      ok: (limits) => {
        this.road.set({ limits });
        return 'LUMORA_LIMIT_MANAGE_SUCCESS';
      },
      failed: () => 'LUMORA_LIMIT_MANAGE_FAIL',
    });
  }

  /**
   * Walks through `limitTypes` and not through the reply, so the tiles keep the order of that list
   * however the bank sorts them. A type without a limit gives no tile, and a limit of a type not
   * listed there is left out.
   */
  tiles() {
    return this.road.live(({ limits }) =>
      Object.entries(limitTypes).flatMap(([type, keys]) =>
        limits
          .filter(({ limitType }) => limitType === type)
          .map((limit) => ({
            sectionTitle: 'section' in keys ? this.text[keys.section] : undefined,
            title: this.text[keys.title],
            value: this.money(limit.current),
            payload: limit,
          })),
      ),
    );
  }

  /**
   * Clears what belonged to the limit chosen before. Otherwise its typed amount would still stand
   * in the field, and `hasAmount` would hold for the wrong limit.
   */
  navigateToEditPage({ payload: chosen }: Tap<Limit>): void {
    this.road.set({ chosen, typed: undefined, amount: undefined, updated: undefined });
  }

  title = () => this.titleOf(this.road.need('chosen'));
  disclaimer = () => this.text[limitTypes[this.road.need('chosen').limitType].about];

  /**
   * `faultOf` gives either the key of a text or the name of a bound, and `errors` holds both kinds
   * under one roof. With a current SMEDAYCAS limit of 1000, typing 500 for FASTTRANDL gives
   * 'Lbl_SubseTfast_Error2' and so that text. Input that can't be read as an amount shows no
   * error, and the hint names the maximum throughout.
   */
  amountField() {
    return this.road.live(({ chosen, typed, limits }) => {
      if (!chosen) return undefined;
      const amount = this.appUtils.readTyped(typed);
      const fault = amount && faultOf(amount, chosen, limits);
      const errors = {
        ...this.text,
        minimum: fillIn(this.text.Lbl_MinLimitBelow_Error2, { amount: this.money(chosen.minLimit) }),
        maximum: `${this.text.Lbl_Fasttransfers_MaxLimit_Desc} ${this.money(chosen.maxLimit)}`,
      };
      const currency = this.appUtils.getLocalCurrency();
      return fieldView({
        value: typed,
        currency,
        decimals: 0,
        hint: errors.maximum,
        error: fault && errors[fault],
      });
    });
  }

  /**
   * The text is stored in any case, the amount only if it can be read and has no fault. With a
   * maximum of 5000, typing 500 and then 50000 clears the amount again, so `hasAmount` stops
   * holding.
   */
  enterAmount({ payload: typed }: Tap<string>): void {
    const amount = this.appUtils.readTyped(typed);
    const isAllowed = amount && !faultOf(amount, this.road.need('chosen'), this.road.state.limits);
    this.road.set({ typed, amount: isAllowed ? amount : undefined });
  }

  currentLimit = () => [
    { title: this.text.Lbl_CurrentLimit, value: this.money(this.road.need('chosen').current) },
  ];
  summary = () => [
    ...this.currentLimit(),
    { title: this.text.Lbl_NewLimit, value: this.money(this.road.need('amount')) },
  ];

  /**
   * Takes both values before sending, so that the success branch records the amount that was sent,
   * even if the state has changed meanwhile.
   */
  updateLimit() {
    const [chosen, amount] = [this.road.need('chosen'), this.road.need('amount')];
    const request = { limitType: chosen.limitType, amount };
    return this.send(this.lumoraController.post<ServiceReply>('transferLimits', 'update', request), {
      stepUp: 'manageTransferLimit',
      ok: () => {
        // A copy with the new amount; `chosen` keeps the old one.
        this.road.set({ updated: { ...chosen, current: amount } });
        return 'updated';
      },
      // The cool-off period has an outcome of its own. Other refusals go through `refused` with
      // the texts of these pages.
      failed: (why) => (why.customCode === 'limitUnderCoolOffPeriod' ? 'denied' : refused(why, this.text)),
      unknown: () => 'unknown',
    });
  }

  getBSSuccessPageContent() {
    const updated = this.road.need('updated');
    return fillIn(this.text.Txt_Updated, {
      title: this.titleOf(updated),
      amount: this.money(updated.current),
    });
  }

  getLimitArrowSiteCatalyst = (limit: Limit) => cta(name, [`${this.titleOf(limit)}:Chevron`, 'Icon', 'Body']);

  /**
   * Goes back to where the customer came from: 'payments' is an outcome for the page to act on,
   * while otherwise the flow is left altogether.
   */
  getBackArrowEvent() {
    return this.road.state.cameFromPayments ? ('payments' as const) : this.leave('backToLumoraPnS');
  }

  private titleOf({ limitType }: Limit): string {
    return this.text[limitTypes[limitType].title];
  }

  /**
   * One account with a listed relationship is enough. A missing profile, or a cluster without
   * accounts, adds nothing to check and so doesn't block.
   */
  private isBlocked(): boolean {
    return (this.profile?.accountClusters ?? [])
      .flatMap(({ objAccountInfoTab = [] }) => objAccountInfoTab)
      .some(({ relationshipType = '' }) => blockedRelationships.includes(relationshipType));
  }

  /**
   * Shows no decimals, in line with `decimals: 0` in the amount field.
   */
  private money(amount: Decimal): string {
    return `${this.appUtils.getLocalCurrency()} ${this.appUtils.formatAmount(amount, 0)}`;
  }
}
