/*
 * Finds out for whom the fund can be bought, from which accounts it can be paid, and who is kept
 * from buying it. The fund is loaded first, then the relationships, which are fitted to that fund
 * and stored in the road's state. From there they are split into investors and hindered ones by
 * asking for each one's barrier. Choosing a relationship or an account clears the payers found
 * before, so `findPayers` has to run before the order goes on.
 */
import { inject } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { mainBalance } from '#base/account-balances';
import { fillIn, joined } from '#base/text';
import { onlyOne } from '#base/told';
import { accountBy, isSameAccount } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { ChosenInvestor } from '../shared/chosen-investor';
import {
  type Barrier,
  fundAccountsOf,
  isHardStop,
  Untaken,
  withAccountsFor,
  withHolders,
  withNewAccounts,
} from '../shared/fund-accounts';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { FundPapers } from '../shared/fund-papers';
import type { FundAccount, FundInvestor } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { eachHalf, type Half, halvesOf } from '../shared/investment-methods';
import { fundIn, heldIn, isNotRecommended } from '../shared/named-fund';
import * as tags from './tags';
import { accountText } from './texts';
import { barrierFor } from './trade';
import { FundTradeProvider } from './trade-provider';

/** A relationship that can't buy the fund yet. */
interface Hindered {
  /**
   * The id alone travels with the tapped row, since a hindered relationship isn't the chosen one
   * in the state.
   */
  readonly relationshipId: string;
  readonly barrier: Barrier;
}

/**
 * Sorts upwards: 0 for those that couldn't be checked, 1 for those that can put it right, 2 for a
 * hard stop.
 */
const rankOf = (barrier: Barrier): number => (barrier === 'unchecked' ? 0 : isHardStop(barrier) ? 2 : 1);

/** For whom a fund is bought, and in which of their accounts it will be. */
export class FundTradeInvestorFdm extends FundTradeProvider {
  private readonly papers = inject(FundPapers);
  private readonly funds = inject(FundsApi);
  private readonly investorsApi = inject(FundInvestorsApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly accountText = this.texts(accountText);

  /** Of the link. Whoever begins again, or comes back from his risk profile, means the same fund. */
  initMutualFundPayloadFromExplorer({ params }: Entry) {
    // Comes first because the state is the fallback below when the link names no fund.
    this.road.resume();
    const inLink = fundIn(params);
    // Fund, origin and holding are taken together, either all from the link or all from the state,
    // so that they never mix. `String` lets both `true` and `'true'` count; a missing parameter
    // becomes `'undefined'` and so counts as false.
    const { named, ...sent } = inLink
      ? { named: inLink, isFromTQ: String(params['enterFromTQ']) === 'true', heldIn: heldIn(params) }
      : this.road.state;
    if (!named) return 'noFund' as const;
    // Has to happen before `findInvestors`, which picks the relationship by the id kept here.
    this.investor.choose(params);
    this.road.begin({ named, isFromTQ: sent.isFromTQ, heldIn: sent.heldIn });
    // The order is needed: accounts and barriers are worked out from the stored fund, and
    // `takeHolder` looks at the relationship that `findInvestors` has chosen.
    return this.withLoader(this.funds.getFundToBuy(named.fundCode, named.isinCode)).pipe(
      tap((fund) =>
        this.road.set({
          fund: this.rule('isMultiCurrencyPromoDIYEnabled') ? fund : { ...fund, offer: undefined },
        }),
      ),
      switchMap(() => this.findInvestors()),
      switchMap(() => this.takeHolder()),
      catchError((why: unknown) => {
        // Only this failure is an outcome with a page of its own. Anything else is thrown on to
        // the caller.
        if (isNotRecommended(why)) return of('notRecommended' as const);
        throw why;
      }),
    );
  }

  /** Whoever holds it already buys more for the same people, into the same account, unless something stands against it. */
  private takeHolder() {
    // Also true when no relationship has been chosen, as the chain then yields `undefined`.
    if (!this.road.state.relationship?.accounts.once.some(this.isHolder)) return of('PROCEED' as const);
    // The short cut is taken only if somebody can pay. No payers, or a failed call, merely lead to
    // the usual choice and don't stop the purchase.
    return this.askForPayers().pipe(
      map((found) => (found === 'found' ? ('FROM_HOLDING' as const) : ('PROCEED' as const))),
      catchError(() => of('PROCEED' as const)),
    );
  }

  /** The link may name the account by another of its ids. */
  private readonly isHolder = ({ accountId }: FundAccount): boolean =>
    isSameAccount(this.profile, accountId, this.road.state.heldIn);

  hasNobody = () => this.road.live(({ relationships }) => relationships.length === 0);
  hasInvestors = () => this.road.live(() => this.investors.length > 0);

  /**
   * A relationship without accounts gives an empty joined string, which `||` replaces by the text
   * for having none.
   */
  investorOptions = () =>
    this.road.live(({ relationship }) =>
      this.investors.map((one) => ({
        title: one.relationshipTitle,
        note: fundAccountsOf([one]).map(this.labelOf).join(', ') || this.text.Txt_NoAccount,
        isChosen: one.relationshipId === relationship?.relationshipId,
        payload: one,
      })),
    );

  updateRelationshipId({ payload: relationship }: Tap<FundInvestor>): void {
    // Remembered outside the road as well, so that a later `findInvestors` settles on the same
    // relationship.
    this.investor.choose(relationship);
    this.chooseRelationship(relationship);
  }

  hasSeveralAccounts = () =>
    this.road.live(({ relationship }) => (relationship?.accounts.once.length ?? 0) > 1);

  accountOptions = () => this.optionsFor('once');

  clickMFAccountList = ({ payload }: Tap<FundAccount>): void => this.turnTo('once', payload);

  /**
   * Needs the market's rule to be exactly `true`; a rule that isn't set hides the choice even when
   * there are several accounts.
   */
  hasSeveralPlanAccounts = () =>
    this.road.live(
      ({ relationship }) =>
        this.rules.isRspAcctSupported === true && (relationship?.accounts.monthly.length ?? 0) > 1,
    );

  planAccountOptions = () => this.optionsFor('monthly');

  clickRSPAccountList = ({ payload }: Tap<FundAccount>): void => this.turnTo('monthly', payload);

  /** A second tap takes the choice back. */
  private turnTo(chosen: Half, account: FundAccount): void {
    // Looked up before the change below. With account A chosen, a tap on A clears the choice and a
    // tap on B puts B in its place.
    const isTakenBack = this.road.state[chosen].account?.accountId === account.accountId;
    // Payers are cleared in both halves, but only the tapped half gets an `account` key: spreading
    // `false` adds nothing, so the other half's account is left alone.
    this.road.changeHalves((half) => ({
      payers: [],
      ...(half === chosen && { account: isTakenBack ? undefined : account }),
    }));
    // Another account may alter which methods are on offer. The present one stays if it is still
    // among them; otherwise the first takes its place, and with none on offer nothing is changed.
    const [method] = this.methods;
    if (method && !this.methods.includes(this.road.state.method)) this.setMethod(method);
  }

  private labelOf = ({ accountName, displayAccountNumber }: FundAccount): string =>
    joined(` ${this.accountText.Lbl_MF_Account_Dot} `, accountName, displayAccountNumber);

  private optionsFor(half: Half) {
    return this.road.live(({ relationship, [half]: { account: chosen } }) =>
      (relationship?.accounts[half] ?? []).map((one) => ({
        title: this.labelOf(one),
        note: this.worthOf(one),
        isChosen: one.accountId === chosen?.accountId,
        payload: one,
      })),
    );
  }

  /** As far as the bank has told it. */
  private worthOf({ accountId }: FundAccount): string | undefined {
    // Without an amount there is no worth to show, rather than a label with nothing behind it.
    const { amount, currency } = mainBalance(accountBy(this.profile, accountId));
    return (
      amount && `${this.accountText.Txt_MF_Mutual_Fund_Available_Balance} ${this.money(currency, amount)}`
    );
  }

  /** Who can put right what keeps them from buying the fund. */
  hinderedRows = () =>
    this.road.live(() =>
      this.hindered
        .filter(({ barrier }) => !isHardStop(barrier))
        .map((one) => ({
          ...this.hinderedLine(one),
          payload: { relationshipId: one.relationship.relationshipId, barrier: one.barrier },
        })),
    );

  getRelationshipDisclaimerData = () => {
    const { Lbl_MFRelation_Disclaimer: title, Lbl_MFRelation_Disclaimer_Icon: imageIcon } = this.accountText;
    // Compared with `true`, so a market in which any part of this path is missing shows no
    // disclaimer.
    const isShown =
      this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.showRelationshipScreenDisclaimer === true;
    return isShown ? [{ title, imageIcon, payload: undefined }] : [];
  };

  getDisclaimerTncPDFViewer(): void {
    const { Lbl_MFRelation_Disclaimer: title, Url_MFRelation_Disclaimer: url } = this.accountText;
    if (url) this.papers.open({ title, url });
  }

  /** Who can't. */
  hardStopLines = () =>
    this.road.live(() =>
      this.hindered.filter(({ barrier }) => isHardStop(barrier)).map((one) => this.hinderedLine(one)),
    );

  putRight({ payload: { relationshipId, barrier } }: Tap<Hindered>) {
    // Nothing is known against these people, so they are asked for again instead of being sent
    // elsewhere. The result is mapped to `undefined`, as there is no next step to name.
    if (barrier === 'unchecked') return this.findInvestors().pipe(map(() => undefined));
    // Only a lack of knowledge has its own way out; every other barrier leads to the profile.
    return this.road.putRight(barrier === 'knowledge' ? 'knowledge' : 'profile', relationshipId);
  }

  /** Back from where he has put it right, he may be able to buy. */
  renewInvestors(): Observable<void> | undefined {
    // `undefined` tells the caller that there is nothing to wait for, so an ordinary entry causes
    // no new call.
    if (!this.road.state.isAway) return undefined;
    // Taken back before the call, so that entering once more doesn't ask again.
    this.road.set({ isAway: false });
    return this.findInvestors();
  }

  hinderedRelationship = ({ relationshipId }: Hindered) => ({ cloakedRelNo: relationshipId });

  /** And with them a way to invest. */
  hasRelationship = () => this.road.live(() => this.methods.length > 0);

  /** Also for an account that he has just opened. */
  findPayers() {
    // Accounts come before payers, since a newly opened account has to be in the order when the
    // payers are asked for.
    return this.renewAccounts().pipe(
      switchMap(() => this.askForPayers()),
      catchError((why: unknown) => {
        // Thrown when the opened account can't be taken into the order. It becomes the outcome
        // `untaken` with a reason for the sheet; other failures are thrown on.
        if (!(why instanceof Untaken)) throw why;
        const reason = why.isUnseen ? this.text.Txt_visibility : this.text.Txt_Untaken;
        return of({ key: 'untaken', args: { reason } } as const);
      }),
    );
  }

  private renewAccounts(): Observable<unknown> {
    // Relationships are fetched again only after an account was opened. Otherwise `of(undefined)`
    // emits at once, so that the `switchMap` in `findPayers` still runs.
    return this.road.need('relationship').opened
      ? this.askForInvestors((all) => this.road.change(withNewAccounts(this.road.state, all)))
      : of(undefined);
  }

  /** For each half by itself, as far as these people can order it. */
  private askForPayers() {
    return this.withLoader(this.road.askForPayers(this.methods.flatMap(halvesOf))).pipe(
      map((payers) => {
        this.road.changeHalves((half) => ({ payers: payers[half] }));
        // One half with a payer is enough: none for once and one for monthly make 1, which is
        // `found`. Only 0 in both is `none`.
        return payers.once.length + payers.monthly.length > 0 ? ('found' as const) : ('none' as const);
      }),
    );
  }

  getMFRelationshipHeaderWESLSiteCatalyst = () => tags.relationshipsShown(this.commonService.countryCode);

  /** For nobody else than the one for whom he has looked at funds, or may mean to buy, unless he says so. */
  private findInvestors(): Observable<void> {
    return this.askForInvestors((all) => {
      // Looks at all relationships, hindered ones too. If the holder is hindered, the filter below
      // finds nobody, and no other is chosen in his place.
      const holder = all.find(({ accounts }) => accounts.once.some(this.isHolder));
      // The holder counts only when no id was remembered, since a default applies to `undefined`
      // alone.
      const { relationshipId: investorId = holder?.relationshipId } = this.investor;
      // While somebody is unchecked and nobody is named, the one investor left might not be the
      // only one who can buy, so none is chosen unasked.
      const isUnsure = !investorId && this.hindered.some(({ barrier }) => barrier === 'unchecked');
      // With investors A and B and the remembered id of B, only B is left. With no id both stay,
      // and the customer has to choose.
      const chosen = onlyOne(
        this.investors.filter((one) => !isUnsure && (!investorId || one.relationshipId === investorId)),
      );
      if (chosen) this.chooseRelationship(chosen);
    });
  }

  private askForInvestors(take: (relationships: readonly FundInvestor[]) => void): Observable<void> {
    return this.load(this.investorsApi.getInvestors(), {
      ok: ({ relationships: found }) => {
        // Reads the fund from the state, which must therefore be stored before anybody is asked
        // for.
        const all = found.map((one) => withAccountsFor(one, this.road.state.fund));
        // Where the market leaves his rating aside, only the bank can tell whether the fund is too risky.
        const isRated = this.lumoraRules.functionsEligible?.enableCustomerRiskRating !== false;
        const relationships = isRated ? all : all.map((one) => ({ ...one, riskRating: undefined }));
        // Set before `take` runs, because the callbacks use `investors` and `hindered`, which are
        // read from the state.
        this.road.set({ relationships });
        take(relationships);
      },
    });
  }

  private chooseRelationship(relationship: FundInvestor): void {
    const { state } = this.road;
    // Must be worked out before the change below replaces the relationship in the state.
    const isSame = relationship.relationshipId === state.relationship?.relationshipId;
    // Accounts and payers start empty in both halves, while the rest, such as the amounts, is
    // carried over.
    const halves = eachHalf((half) => ({
      ...state[half],
      account: undefined,
      // Others pay from other accounts.
      payer: isSame ? state[half].payer : undefined,
      payers: [],
    }));
    // He may have opened an account for others.
    state.opening.renew();
    // `withHolders` gets the halves already cleared, so an account of the people chosen before
    // can't slip through.
    this.road.change({ relationship, ...withHolders(relationship, halves, this.isHolder) });
    // Read after the change, so that the methods are those of the new relationship. With none on
    // offer `once` is set all the same, and `hasRelationship` tells that nothing can be ordered.
    const [method = 'once'] = this.methods;
    this.setMethod(method);
  }

  private hinderedLine({ relationship, barrier }: (typeof this.hindered)[number]) {
    const heading = fillIn(this.text.Hdr_Hindered, { rating: this.road.need('fund').riskRating });
    // With A unchecked, B able to put it right and C at a hard stop, B gets the heading and the
    // others none. If all are unchecked, this is `undefined` and the heading is left out.
    const first = this.hindered.find((one) => one.barrier !== 'unchecked');
    return {
      title: relationship.relationshipTitle,
      note: this.text[`Txt_${barrier}`],
      sectionTitle: relationship === first?.relationship ? heading : undefined,
    };
  }

  /**
   * The exact counterpart of `hindered`: each relationship is in one or the other, depending on
   * whether it has a barrier.
   */
  private get investors(): readonly FundInvestor[] {
    return this.road.state.relationships.filter((one) => !this.barrierFor(one));
  }

  /**
   * First those that couldn't be checked: of them nobody knows. The heading stands over the others, of whom those that can
   * put it right come first.
   */
  private get hindered() {
    // `flatMap` drops those without a barrier by giving an empty list. `toSorted` returns a new
    // array and keeps the bank's order among equal ranks.
    return this.road.state.relationships
      .flatMap((relationship) => {
        const barrier = this.barrierFor(relationship);
        return barrier ? { relationship, barrier } : [];
      })
      .toSorted((one, other) => rankOf(one.barrier) - rankOf(other.barrier));
  }

  private barrierFor(relationship: FundInvestor): Barrier | undefined {
    // The bare name is the imported function, not this method, so the call doesn't recurse.
    return barrierFor(relationship, this.road.state.fund, this.rules, this.openingRules);
  }
}
