import { accountLabel } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { SecuritiesProvider } from './provider-base';
import { isEmployerName } from './road';
import type { Investor, Market } from './securities-accounts';
import * as tags from './tags';

const isOfMainland = ({ key }: Market): boolean => key === 'SH' || key === 'SZ';

/** What is said of those markets on which they can't trade yet. "CN" is Shanghai with Shenzhen. */
const withoutAccount = {
  'HK CN US': 'hkCnUsNoAcc',
  'HK CN': 'hkCnNoAcc',
  'HK US': 'hkUsNoAcc',
  'CN US': 'cnUsNoAcc',
  HK: 'hkNoAcc',
  CN: 'cnNoAcc',
  US: 'usNoAcc',
} as const;

/** Who invests, on which markets, and whether he works for a company that deals in securities. */
export class SecuritiesMarketsFdm extends SecuritiesProvider {
  // Who invests

  /** He reads whose account it is even where only one of them is left. */
  isOneOfSeveral = () => this.road.isWithOthers;

  investorOptions = () =>
    this.road.live(({ investors, investor }) =>
      investors.map((one) => ({
        title: one.relationshipTitle,
        note: one.account && accountLabel(one.account),
        isChosen: one === investor,
        payload: one,
      })),
    );

  chooseInvestor({ payload: investor }: Tap<Investor>): void {
    if (investor !== this.road.state.investor) this.road.take(investor);
  }

  hasInvestor = () => this.road.has('investor');

  // On which markets

  marketOptions = () =>
    this.road.live(({ investor, markets }) =>
      (investor?.marketList ?? []).map((market) => ({
        title: this.nameOf(market),
        note: market.currencyCode,
        isTicked: markets.includes(market),
        payload: market,
      })),
    );

  /** The two of mainland China come and go together. */
  toggleMarket({ payload }: Tap<Market>): void {
    const { markets: before } = this.road.state;
    const isMeant = (market: Market) => market === payload || (isOfMainland(market) && isOfMainland(payload));
    const isOn = before.includes(payload);
    // In the bank's order, whatever the customer's.
    this.road.set({
      markets: this.road
        .need('investor')
        .marketList.filter((market) => (isMeant(market) ? !isOn : before.includes(market))),
    });
  }

  accDescShows = () =>
    this.road.live(({ investor }) => {
      const left = investor?.marketList.map((market) => (isOfMainland(market) ? 'CN' : market.key)) ?? [];
      const names = ['HK', 'CN', 'US'] as const;
      const those = names.filter((name) => left.includes(name)).join(' ') as keyof typeof withoutAccount | '';
      return those && this.text.withoutAccount[withoutAccount[those]];
    });

  // Whether he works for a dealer

  staffChoices = () =>
    this.road.live(({ isStaff }) => [
      { name: this.text.Btn_BrkAOAcknowledgement_No, value: 'No', checked: isStaff === false },
      { name: this.text.Btn_BrkAOAcknowledgement_Yes, value: 'Yes', checked: isStaff === true },
    ]);

  toggleButton2({ payload: { clickedItem } }: Tap<Selection>) {
    const isStaff = clickedItem === 'Yes';
    this.road.set({ isStaff, employerName: '' });
    return isStaff ? 'yesConfirmation' : 'noConfirmation';
  }

  takeBack(): void {
    this.road.set({ isStaff: undefined });
  }

  isStaff = () => this.road.live(({ isStaff }) => isStaff === true);

  employerField = () =>
    this.road.live(({ employerName: value }) =>
      fieldView({ value, error: value && !isEmployerName(value) ? this.text.Err_Employer : undefined }),
    );

  enterEmployer({ payload: employerName }: Tap<string>): void {
    this.road.set({ employerName });
  }

  // The way on

  hasMarkets = () => this.road.live(() => this.road.hasMarkets);

  /** What the bank wants to know next. It counts how often he answers. */
  takeMarkets() {
    if (!this.road.takesReview) return 'investor';
    return this.road.state.isReviewed ? 'reviewed' : 'experience';
  }

  takeReview(): void {
    this.road.set({ isReviewed: true });
  }

  /** On further markets, with the account that they have. */
  isAdding = () =>
    this.road.live(({ investor, markets }) => investor?.account !== undefined && markets.length > 0);

  // What the analytics hear

  getAccountOpeningInfo = () =>
    this.isFromPhone
      ? tags.fromPhone.begun
      : tags.marketsShown(
          this.commonService.isKrqFlow,
          this.getValue('tradeInitiatedFromAastockFlag') === true,
        );
  staffTag = ({ clickedItem = '' }: Selection) =>
    this.isFromPhone ? tags.fromPhone.staff(clickedItem) : null;
  getAccOpeningNext = () => tags.marketsTaken(this.road.state.markets.map(this.nameOf).join(','));
  getMarketSelectionSiteCatalystInfo = () =>
    tags.marketsAdded(this.road.state.markets.map(this.nameOf).join('|'));
}
