/*
 * Opens the missing investment account without leaving the order that needs it. beginOpening loads
 * the accounts that can be linked and turns them into links, at most one chosen account in each,
 * and the customer changes these by chooseLink followed by linkAccount. After his consent
 * openAccount sends the linked accounts and notes on the relationship what was opened. All steps
 * share the state in this.road, including the draft of the order, which decides both the kind of
 * account and the first choice of links.
 */
import { inject } from '@angular/core';
import { forkJoin, map, of } from 'rxjs';
import { fillIn, fillInName } from '#base/text';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, refused } from '#lumora/providers/views';
import { type Link, linkedFor, linksAmong, neededCurrency, termsIn } from '../shared/fund-account-opening';
import { missingAccounts } from '../shared/fund-accounts';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { FundPapers } from '../shared/fund-papers';
import type { LinkableAccount } from '../shared/fund-records';
import * as tags from './tags';
import { accountText } from './texts';
import { FundTradeProvider } from './trade-provider';

/** Opens the account that an order needs, in its middle. */
export class FundTradeAccountFdm extends FundTradeProvider {
  private readonly papers = inject(FundPapers);
  private readonly investors = inject(FundInvestorsApi);
  private readonly accountText = this.texts(accountText);

  beginOpening() {
    const { relationship } = this.road.state;
    // Answers 'lost' before anything is loaded if no relationship is known or the draft lacks no
    // account, as there is nothing to open then.
    if (!relationship || !missingAccounts(this.road.draft)) return 'lost' as const;
    const { relationshipId } = relationship;
    // forkJoin gives its result only when both sides have given one, so of(false) stands in where
    // the rule is off. Leaving that side empty would end the whole without an answer.
    return forkJoin([
      this.load(this.investors.getAccountOpeningEligibility(relationshipId), { ok: (accounts) => accounts }),
      this.rule('emf2AccountOpeningEnableCustomerAgreement')
        ? this.load(this.investors.checkCustomerAgreementAccountOpening(relationshipId), {
            ok: (hasAgreed) => hasAgreed,
            // A failed check doesn't stop the opening. It counts as not agreed, so the consent
            // starts without a tick.
            failed: () => false,
          })
        : of(false),
    ]).pipe(
      map(([accounts, hasAgreed]) => {
        // Applied to every link before storing, so the rows already show the account he means to
        // pay from.
        const links = this.linksAmong(accounts).map((link) => this.withPayer(link));
        this.road.set({ links, hasAgreed });
        return links.length > 0 ? ('begun' as const) : ('none' as const);
      }),
    );
  }

  /** From where he wants to pay, he can: that account is linked unless he says otherwise. */
  private withPayer(link: Link<LinkableAccount>): Link<LinkableAccount> {
    const { once, monthly } = this.road.draft;
    const payers = [once, monthly].map(({ payer }) => payer?.accountId);
    // The order of link.accounts decides, not that of the payers. With accounts a1 and a2 and a2
    // as payer, a2 is chosen; if the single and the monthly payer are both in one link, the one
    // listed first is taken. Without a match the link stays as it was.
    const chosen = link.accounts.find(({ accountId }) => payers.includes(accountId));
    return chosen ? { ...link, chosen, isLinked: true } : link;
  }

  private linksAmong(accounts: readonly LinkableAccount[]): readonly Link<LinkableAccount>[] {
    const { countryCode, isKrqFlow } = this.commonService;
    const terms = termsIn(countryCode, isKrqFlow, this.rules.linkAllCurrenciesEnabled);
    return linksAmong(accounts, this.appUtils.getLocalCurrency(), terms, this.road.need('fund'));
  }

  linkRows = () =>
    this.road.live(({ links = [] }) =>
      links.map((link) => {
        // A link that is not linked still has a chosen account, so isLinked has to be asked first.
        // The payload is the link object itself, which linkAccount later looks for in the list.
        if (!link.isLinked)
          return {
            title: fillInName(this.accountText.Txt_NotLinked, { currency: link.currencyCode }),
            payload: link,
          };
        return {
          title: link.chosen.accountName,
          note: link.chosen.displayAccountNumber,
          value: this.money(link.chosen.currencyCode, link.chosen.availableBalance),
          payload: link,
        };
      }),
    );

  chooseLink({ payload: linking }: Tap<Link<LinkableAccount>>): void {
    this.road.set({ linking });
  }

  isLinking = () => this.road.has('linking');

  /** Only one account has to be linked. */
  linkOptions = () => {
    // A fixed link has no row for leaving it out. An account is ticked only while the link is on,
    // so either one account or the last row is marked, not both.
    const { accounts, chosen, isLinked, isFixed } = this.road.need('linking');
    return [
      ...accounts.map((account) => ({
        title: account.accountName,
        note: account.displayAccountNumber,
        value: this.money(account.currencyCode, account.availableBalance),
        isChosen: isLinked && account === chosen,
        payload: account,
      })),
      ...(isFixed ? [] : [{ title: this.accountText.Lbl_NoLink, isChosen: !isLinked, payload: undefined }]),
    ];
  };

  linkAccount({ payload: account }: Tap<LinkableAccount | undefined>): void {
    const linking = this.road.need('linking');
    // Without an account only isLinked is turned off and the previous choice is kept, since a link
    // has to have a chosen one.
    const changed = { ...linking, chosen: account ?? linking.chosen, isLinked: account !== undefined };
    // The link is found by identity and replaced with a copy. Afterwards linking is no longer in
    // the list, so chooseLink has to come before the next change.
    this.road.set({ links: this.road.need('links').map((link) => (link === linking ? changed : link)) });
  }

  noLocalAccountText = () =>
    fillIn(this.accountText.Txt_NoLocalAccount, {
      currency: neededCurrency(this.appUtils.getLocalCurrency(), this.road.state.fund),
    });

  openAccountTerms(): void {
    this.papers.open({ title: this.accountText.Lbl_AccountTerms, url: this.accountText.Url_AccountTerms });
  }

  accountConsent = () =>
    this.road.live(({ hasAgreed }) => consentView(this.accountText.Txt_AccountConsent, hasAgreed));

  /**
   * Overwrites what beginOpening found out from the bank, so the tick he sees is also what
   * hasAgreed reports.
   */
  agreeToAccount({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.road.set({ hasAgreed });
  }

  hasAgreed = () => this.road.live(({ hasAgreed }) => hasAgreed);

  openAccount() {
    const relationship = this.road.need('relationship');
    const fund = this.road.need('fund');
    const { fundIndicator } = fund;
    const linked = linkedFor(this.road.need('links'), this.commonService.isKrqFlow, fund);
    // One for funds of one kind is for single orders.
    const kind = fundIndicator ? 'MUTUAL_FUND' : (missingAccounts(this.road.draft) ?? 'MF_AND_RSP');
    // A fund with an indicator gets an account of kind MUTUAL_FUND carrying that indicator;
    // otherwise the kind is what the draft lacks, or MF_AND_RSP if it lacks none. The consent is
    // sent as given whatever the state says, so this may be called only once hasAgreed is true.
    const plan = this.investors.openMutualFundAccount({
      relationshipId: relationship.relationshipId,
      mutualFundAccountType: kind,
      account: linked.map(({ accountId }) => ({ accountId })),
      consentGivenFlag: true,
      ...(fundIndicator && { accountIndicator: fundIndicator }),
    });
    // The opening record passed as once is the one whose isDone isOpened watches.
    return this.send(plan, {
      once: this.road.state.opening,
      ok: () => {
        // The kind is noted on a copy of the relationship that the request was made for, so the
        // order can go on with it without loading the relationship again.
        this.road.change({ relationship: { ...relationship, opened: kind } });
        return 'opened';
      },
      failed: (why) => refused(why, this.accountText),
    });
  }

  isOpened = () => this.road.live(({ opening }) => opening.isDone);

  /**
   * With the rule off there is no tag at all, so callers have to allow for undefined.
   */
  getMFFundBuyAccountOpeningOthersCurrienciesSiteCatalyst = () =>
    this.rule('eMF2FlowRelationshipSelector') ? tags.linksShown : undefined;

  getMFFundBuyAccountOpeningSiteCatalyst = () => tags.accountOpeningShown(this.commonService.countryCode);
}
