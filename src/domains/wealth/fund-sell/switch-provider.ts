/*
 * Takes a switch through its steps on the state in this.road: the targets for the holding, the
 * chosen target, the units, the bank's price and the sent change. findTargets has to come before a
 * target is chosen, and a target and units before switchMFPreconfirmCall. switchFund then sends
 * the stored price, and only its reply makes the lines of the result. Methods that act answer with
 * a key for the pages, or with undefined where nothing should open.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { type Decimal, withCurrency } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { FundVisit } from '../fund-explorer/public';
import { FundSwitchOrderService, type SwitchTarget } from './fund-switches';
import * as tags from './page-tags';
import { HeldFundProvider } from './provider-base';
import { switchText } from './texts';

/** The switch of what a customer holds of a fund into another one. */
export class FundSwitchFdm extends HeldFundProvider {
  private readonly switches = inject(FundSwitchOrderService);
  private readonly visit = inject(FundVisit);
  private readonly switchText = this.texts(switchText);

  findTargets() {
    return this.load(this.switches.getTargets(this.road.need('holding').fundCode), {
      ok: ({ funds: targets }) => {
        // The list is stored even when it is empty, so that targets from an earlier holding don't
        // stay.
        this.road.set({ targets });
        return targets.length > 0 ? 'found' : 'none';
      },
    });
  }

  hasTargets = () => this.isKnown('targets');

  /** Where he can look for others. */
  getSwitchEntryBrowse = () =>
    this.browseList
      .flatMap(({ list }) => list)
      .flatMap(({ title, list }) =>
        list.map((entry, index) => ({
          sectionTitle: index === 0 ? title.value : undefined,
          title: entry.title,
          imageIcon: 'c-search',
          payload: undefined,
        })),
      );

  /** Markets can have another one for phones. */
  private get browseList() {
    const { Hdr_SwitchEntry_Browse_list: usual, Hdr_SwitchEntry_Browse_list_Wesl: onPhones } =
      this.switchText;
    // The phone list counts only when it has entries. Its default is an empty list, so markets
    // without one get the usual list on phones too.
    return this.isDesktop || onPhones.length === 0 ? usual : onPhones;
  }

  /**
   * A heading stands only where the type differs from the row before: types A, A, B give A, none,
   * B. For the first row all[-1] is undefined, so its type shows. This relies on the targets
   * coming grouped; A, B, A would show A twice.
   */
  targetRows = () =>
    this.road.state.targets?.map((target, index, all) => ({
      sectionTitle:
        target.fundAssetTypeName === all[index - 1]?.fundAssetTypeName ? undefined : target.fundAssetTypeName,
      title: target.fundName,
      note: fillIn(this.text.Txt_Target, {
        risk: target.productRiskLevel,
        price: withCurrency(target.currencyCode, this.units(target.latestPrice)),
      }),
      payload: target,
    }));

  chooseTarget({ payload: target }: Tap<SwitchTarget>): void {
    // Another target starts afresh: units typed for the previous one are dropped, and the summary
    // on the result page is closed again.
    this.road.set({ target, typed: undefined, units: undefined, showsSummary: false });
  }

  browse = () => ({ key: 'explorer', args: { isForSwitch: true } }) as const;

  /** He has found a fund among all. Not each can take the place of his. */
  takeFound() {
    // The explorer leaves its fund in the visit, and only the code is used. The target itself is
    // taken from the list for this holding, so a fund outside it gives 'none' and the earlier
    // choice stays.
    const { fundCode } = this.visit.need('fund');
    const target = this.road.state.targets?.find((one) => one.fundCode === fundCode);
    if (!target) return 'none';
    this.chooseTarget({ payload: target });
    return 'taken';
  }

  questions = () => this.text.Questions;

  hasTarget = () => this.isKnown('holding', 'target');
  intoTarget = () => fillIn(this.text.Txt_Into, { fund: this.road.need('target').fundName });

  switchMFPreconfirmFromHoldings() {
    return this.hasKeyFacts ? 'uaeKeyfact' : this.switchMFPreconfirmCall();
  }

  switchMFPreconfirmCall() {
    // Read before the request goes out, so the reply can be compared with the units it was made
    // for.
    const [holding, target, units] = [
      this.road.need('holding'),
      this.road.need('target'),
      this.road.need('units'),
    ];
    return this.load(this.switches.preconfirm(holding, target, units), {
      ok: (switchPreconfirmation) => {
        // If the field has changed in the meantime, the price is for the wrong units. It isn't
        // stored, and undefined opens no page.
        if (!this.isStill(units)) return undefined;
        this.road.set({ switchPreconfirmation });
        return 'SWITCH_PREPROCESS';
      },
      failed: (why) => this.refused(why),
    });
  }

  isSwitchPriced = () => this.road.has('switchPreconfirmation');

  switchSummary() {
    // Reads the state once, so it may be called only when price, holding, target and units are
    // there. The units given come from the customer, those received from the bank's reply.
    const { orderDate, switchInUnits } = this.road.need('switchPreconfirmation');
    const units = (count?: Decimal) => fillIn(this.text.Txt_Units, { units: this.units(count) });
    return [
      { title: this.text.Lbl_From, value: this.fundName() },
      { title: this.text.Lbl_Account, value: accountLabel(this.road.need('holding')) },
      { title: this.text.Lbl_Gives, value: units(this.road.need('units')) },
      { title: this.text.Lbl_Into, value: this.road.need('target').fundName },
      { title: this.text.Lbl_Gets, value: units(switchInUnits) },
      { title: this.text.Lbl_OrderDate, value: showDay(orderDate) },
    ];
  }

  confirmSwitch() {
    // Both answers lead to a further sheet, so the switch is not sent here in either case.
    const { orderApplicableInNextCycleFlag } = this.road.need('switchPreconfirmation');
    return orderApplicableInNextCycleFlag ? 'nextDay' : 'acknowledge';
  }

  switchFund() {
    // Sends the price as it was stored. The change record passed as once is where isSwitched and
    // switchedLines look for the outcome.
    return this.send(this.switches.confirmTransaction(this.road.need('switchPreconfirmation')), {
      once: this.road.state.change,
      ok: () => 'done',
      failed: (why) => this.refused(why),
    });
  }

  isSwitched = () => this.road.live(({ change }) => change.isDone);

  /** The summary says it, too, but is closed at first. */
  switchedAccount = () => [
    { title: this.text.Lbl_Account, value: this.road.need('holding').displayAccountNumber },
  ];

  getMFSwitchConfirmSummaryExpandDetail = () =>
    this.road.live(({ showsSummary }) => [
      {
        title: showsSummary
          ? this.switchText.Lbl_MFSwitch_Confirm_HideSummary
          : this.switchText.Lbl_MFSwitch_Confirm_ShowSummary,
        accordionBody_layoutName: 'lvq-pg-mf-switch-confirm-summary-expand' as const,
      },
    ]);

  toggleSummary({ payload: { isCollapsed } }: Tap<{ readonly isCollapsed: boolean }>): void {
    // Set from the payload and not flipped, so a repeated event can't turn the label round.
    this.road.set({ showsSummary: !isCollapsed });
  }

  switchedLines() {
    // Until there is a reply this gives undefined and not an empty list, and switchSummary with
    // its needs isn't run.
    const { reply } = this.road.state.change;
    return reply && [...this.referenceLines(reply), ...this.switchSummary()];
  }

  openTerms(): void {
    this.papers.open({
      title: this.text.Hdr_MFSell_PreProcess_TermsAndCondition,
      url: this.text.URL_MFSell_PreProcess_TermsAndCondition_PDF,
    });
  }

  // What the analytics hear

  getMFTradeSwitchEntryPageSiteCatalystWESL = () => tags.switchEntry(this.commonService.countryCode);
  getMFTradeSwitchPreconfirmPageSiteCatalystWESL = () => tags.switchReview(this.commonService.countryCode);
}
