/*
 * Holds one visit to the functions of a debit card, from loading them to changing them. It keeps
 * what the bank has settled apart from what the customer has typed or switched; the fields and the
 * confirm button are worked out from both. asked() picks the limits that count, wanted() reads
 * their amounts, and changeOf compares the result with what is settled. A successful change
 * becomes the new settled state, which the summary then shows. The card itself lives in CardInHand
 * and must be taken before the rest can work.
 */
import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { type Decimal, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import { CardInHand, numberOf } from '#domains/cards/manage-cards/public';
import type { TooltipView } from '#lumora/engine/views';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { visit } from '#lumora/providers/visit';
import {
  type CardFunctions,
  CardFunctionsApi,
  faultIn,
  changeOf,
  type Functions,
  isMonthly,
  type LimitName,
  limitNames,
  untold,
} from './card-functions';
import { controlText, functionsText } from './texts';
import { whyFixed } from './why-fixed';

/** Milliseconds until the page before shows. */
const timeToClose = 1000;

type SwitchName = 'hasMonthlyLimits' | 'isContactless';

interface Visit {
  /**
   * Comes straight from the link, so its type is open until takeOwnOrChilds has looked for the
   * card.
   */
  readonly cardId?: unknown;
  /**
   * What the bank told last, or what it has accepted since. Edits go to the fields below and leave
   * this as it is, so the two can be compared.
   */
  readonly settled?: CardFunctions;
  /**
   * The raw text of the fields, which may not be a readable amount yet.
   */
  readonly typed: Readonly<Partial<Record<LimitName, string>>>;
  /** Missing: the bank doesn't tell, and he hasn't said. */
  readonly hasMonthlyLimits?: boolean;
  readonly isContactless?: boolean;
  /** What the customer has asked the meaning of. */
  readonly explained?: LimitName | SwitchName;
  readonly isDone?: true;
}

/** What a debit card can pay, and in which ways. */
export class CardNotPresentdcFdm extends LumoraProviderBase {
  private readonly api = inject(CardFunctionsApi);
  private readonly inHand = inject(CardInHand);
  private readonly phone = inject(BridgeService);
  private readonly text = this.texts(functionsText);
  private readonly controlText = this.texts(controlText);
  private readonly visit = this.pageRoad((): Visit => ({ typed: {} }));

  isKnown = () => this.visit.has('settled');
  isDone = () => this.visit.has('isDone');
  /**
   * Untold counts as off here, so the monthly fields stay hidden until the bank or the customer
   * says yes.
   */
  hasMonthlyLimits = () => this.visit.live(({ hasMonthlyLimits }) => hasMonthlyLimits === true);
  paysInShops = () => !this.inHand.card.isAtmCard;

  /** Also for whoever comes back from a change: the link has named the card only once. */
  detailAPIForCardNotPresent({ params }: Entry) {
    const { cardId = this.visit.state.cardId } = params;
    this.visit.begin({ cardId });
    // The card must be in hand before its functions are asked for, since askForFunctions reads
    // inHand.card. If it can't be taken, the visit ends as 'gone' and the bank is not asked for
    // functions.
    return this.withLoader(this.inHand.takeOwnOrChilds(cardId)).pipe(
      switchMap((isTaken) => (isTaken ? this.askForFunctions() : of('gone' as const))),
    );
  }

  getDcCardname = () => this.inHand.live((card) => ({ title: card.title, descValue: numberOf(card) }));

  manageDebitLimitInputHeader = () => whyFixed(this.inHand.card, this.controlText);

  dailyField = () => this.fieldOf('daily', this.text.Txt_DC_Spending_tooltip);
  dailyNotPresentField = () => this.fieldOf('dailyNotPresent', this.text.Txt_DC_CNP_tooltip);
  monthlyField = () => this.fieldOf('monthly');
  monthlyNotPresentField = () => this.fieldOf('monthlyNotPresent');
  withdrawalField = () => this.fieldOf('withdrawal');

  enterDaily = ({ payload }: Tap<string>) => this.enter('daily', payload);
  enterDailyNotPresent = ({ payload }: Tap<string>) => this.enter('dailyNotPresent', payload);
  enterMonthly = ({ payload }: Tap<string>) => this.enter('monthly', payload);
  enterMonthlyNotPresent = ({ payload }: Tap<string>) => this.enter('monthlyNotPresent', payload);
  enterWithdrawal = ({ payload }: Tap<string>) => this.enter('withdrawal', payload);

  /**
   * Each icon overwrites the same field, so opening one explanation closes the one before.
   */
  headerInfodailySpendIcon = (): void => this.visit.set({ explained: 'daily' });
  headerInfodailyCnpSpendIcon = (): void => this.visit.set({ explained: 'dailyNotPresent' });
  headerInfoIcon = (): void => this.visit.set({ explained: 'hasMonthlyLimits' });
  headerInfoContactless = (): void => this.visit.set({ explained: 'isContactless' });

  stopExplaining(): void {
    this.visit.set({ explained: undefined });
  }

  monthlySwitch = () => this.switchOf('hasMonthlyLimits', this.text.Txt_DC_MonthlySpendingLimit_tooltip);
  contactlessSwitch = () => this.switchOf('isContactless', this.text.Txt_DC_Contactlesspnt_tooltip);

  /**
   * An untold switch is drawn as off, and descValue says that the bank hasn't told. After the
   * first tap isOn is a boolean and that text goes.
   */
  private switchOf = (name: SwitchName, content: string) =>
    this.visit.live(({ [name]: isOn, explained }) => {
      const titleIconTooltip: TooltipView = {
        showTooltip: explained === name,
        content,
        a11yAria: { closeIcon: { ariaLabel: this.text.Txt_Dcsetlimit_close_a11y } },
      };
      return {
        switchValue: isOn === true,
        descValue: isOn === undefined ? this.text.Txt_Untold : undefined,
        titleIcon: 'c-info',
        tooltipConfig: { titleIconTooltip },
      };
    });

  switchMonthlyLimits({ payload: hasMonthlyLimits }: Tap<boolean>): void {
    this.visit.set({ hasMonthlyLimits, explained: undefined });
  }

  switchContactless({ payload: isContactless }: Tap<boolean>): void {
    this.visit.set({ isContactless, explained: undefined });
  }

  /** The phone may have shown the web view smaller meanwhile. */
  endVisit(): void {
    // Waits on the scope of the visit, because the pages call this just before they leave.
    visit.scope.after(timeToClose, () => this.phone.setWebViewAsFullScreen(true));
  }

  /** All amounts are good, and something is new. */
  getConfirmButton = () =>
    this.visit.live(({ settled }) => {
      if (!settled) return false;
      // Just the limits in asked() are checked, so a bad amount in a hidden monthly field doesn't
      // hold up the others.
      const hasFault = this.asked().some((name) => this.faultIn(name));
      return !hasFault && changeOf(settled, this.wanted()) !== undefined;
    });

  confirm() {
    // Read once before sending. What is stored on success is then what was sent, even if a field
    // changes while the bank works.
    const [settled, wanted] = [this.visit.need('settled'), this.wanted()];
    const change = changeOf(settled, wanted);
    // With nothing new there is nothing to send, and no outcome for the page to follow.
    if (!change) return undefined;
    return this.send(this.api.update(settled.cardId, change), {
      stepUp: 'debitCardFunctions',
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // New amounts go over the old ones, then removed limits drop out. With daily 500 and
        // monthly 2000 settled, a wanted daily of 300 and monthly in change.removed, just daily
        // 300 is kept. The merge alone would leave monthly at 2000.
        const amounts = { ...settled.amounts, ...wanted.amounts };
        const kept = Object.entries(amounts).filter(([name]) => !change.removed.some((one) => one === name));
        this.visit.set({
          settled: { ...settled, ...wanted, amounts: Object.fromEntries(kept) },
          isDone: true,
        });
        return 'success';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  /**
   * Limits without an amount are left out. An ATM card, or a card with no amounts at all, gets no
   * lines for switches. The monthly switch is named just when it is off, and contactless whenever
   * it is known.
   */
  summary = () => {
    const { amounts, hasMonthlyLimits, isContactless } = this.visit.need('settled');
    const limits = limitNames.flatMap((name) => {
      const amount = amounts[name];
      return amount ? [{ title: this.text[`Lbl_${name}`], value: this.money(amount) }] : [];
    });
    if (!this.paysInShops() || limits.length === 0) return limits;
    const { Txt_On, Txt_Off, Lbl_MonthlySwitch, Lbl_Contactless } = this.text;
    return [
      ...limits,
      ...(hasMonthlyLimits === false ? [{ title: Lbl_MonthlySwitch, value: Txt_Off }] : []),
      ...(isContactless === undefined
        ? []
        : [{ title: Lbl_Contactless, value: isContactless ? Txt_On : Txt_Off }]),
    ];
  };

  private askForFunctions() {
    return this.load(this.api.functions(), {
      ok: (all) => {
        const { cardId, isAtmCard } = this.inHand.card;
        // No list at all means the bank doesn't tell: the card then gets an untold entry, with
        // withdrawal alone for an ATM card. A list that lacks this card is an error instead.
        const settled = all
          ? all.find((one) => one.cardId === cardId)
          : untold(cardId, isAtmCard ? ['withdrawal'] : limitNames);
        if (!settled) return 'error';
        // The fields start with the settled amounts, formatted without decimals, as if the
        // customer had typed them.
        const typed = Object.fromEntries(
          Object.entries(settled.amounts).map(([name, amount]) => [
            name,
            this.appUtils.formatAmount(amount, 0),
          ]),
        );
        const { hasMonthlyLimits, isContactless } = settled;
        this.visit.set({ settled, typed, isContactless, hasMonthlyLimits });
        // The visit is filled before this choice, because the notice needs the settled values for
        // its summary too.
        return this.inHand.card.settledBy ? 'notice' : 'success';
      },
      failed: () => 'error',
    });
  }

  /**
   * Gives no view for a limit that the card doesn't have. The range text doubles as hint and
   * error; where no highest amount is known there is no hint, and the error falls back to
   * Err_Amount.
   */
  private fieldOf(name: LimitName, alertMsg?: string) {
    return this.visit.live(({ settled, typed, explained }) => {
      if (!settled?.limits.includes(name)) return undefined;
      const value = typed[name];
      const most = settled.highest[name];
      const hint = most && fillIn(this.text.Txt_Range, { maximum: this.money(most) });
      const faults = {
        range: hint ?? this.text.Err_Amount,
        part: this.text[isMonthly(name) ? 'Err_MonthlyPart' : 'Err_DailyPart'],
      };
      // An empty field shows no error, so a limit still to be filled in isn't marked as wrong.
      const fault = value ? this.faultIn(name) : undefined;
      const currency = this.appUtils.getLocalCurrency();
      const view = fieldView({ value, currency, decimals: 0, hint, error: fault && faults[fault] });
      return { ...view, alertMsg, showAlertBox: explained === name };
    });
  }

  private enter(name: LimitName, text: string): void {
    // Replaces this one text and keeps the others; typing also closes an open explanation.
    this.visit.set({ typed: { ...this.visit.state.typed, [name]: text }, explained: undefined });
  }

  /** The limits that the customer sees. Where the bank doesn't tell one, he may leave it as it is. */
  private asked(): readonly LimitName[] {
    const { settled, typed, hasMonthlyLimits } = this.visit.state;
    // A monthly limit counts as soon as the switch is on, even if empty. Another limit counts if
    // it has text or a settled amount: with daily settled at 500 and the field cleared it is still
    // asked for, but if both are missing it is left out.
    return (settled?.limits ?? []).filter((name) =>
      isMonthly(name) ? hasMonthlyLimits : typed[name] || settled?.amounts[name],
    );
  }

  /**
   * Text that can't be read as an amount is left out, so a limit can be asked for and yet be
   * missing here.
   */
  private wanted(): Functions {
    const { typed, hasMonthlyLimits, isContactless } = this.visit.state;
    const amounts = this.asked().flatMap((name): [LimitName, Decimal][] => {
      const amount = this.appUtils.readTyped(typed[name]);
      return amount ? [[name, amount]] : [];
    });
    return { amounts: Object.fromEntries(amounts), hasMonthlyLimits, isContactless };
  }

  /**
   * Passes on all the wanted amounts, not just this one, to the imported function of the same
   * name. It needs settled, so callers check first that the functions are loaded.
   */
  private faultIn(name: LimitName) {
    return faultIn(name, this.wanted().amounts, this.visit.need('settled').highest);
  }

  private money(amount: Decimal): string {
    return withCurrency(this.appUtils.getLocalCurrency(), this.appUtils.formatAmount(amount, 0));
  }
}
