/*
 * Holds the table of what investors can do, by group, and decides what a customer is offered and
 * how he gets there. `offered` narrows a group step by step: by the customer's profile, by whether
 * a manager is there, and at last by the links that the features offer. `open` takes a room from
 * that list, asks for its proof if it needs one, and then follows its link. A link with an address
 * of its own is opened through `lead`; any other goes to the pages as a deeplink.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { FeatureLinks } from '#business/feature-links';
import { LinkTargets } from '#core/app/link-targets';
import { type LinkParameters, LumoraPages } from '#core/app/lumora-pages';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import type { IconName } from '#core/controls/line-icon';
import { AppUtils } from '#core/market/app-utils';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import { hasRelationshipManager } from '#domains/servicing/appointments/public';

/** Something that investors can do. Its words stand in the texts, under the same id. */
interface Room {
  readonly icon: IconName;
  /** Investors are led there from the day on which a domain brings this link, where the market has it. */
  readonly link: string;
  /**
   * Sent along with the link on either way there: as the query of an address, or handed over with
   * the deeplink.
   */
  readonly params?: LinkParameters;
  /**
   * Where this is missing, the room is for everybody.
   */
  readonly isFor?: (profile: CustomerProfile) => boolean;
  /** Whoever looks after the customer has to be there. */
  readonly needsManager?: true;
  /** What the customer proves before, by the name of its screen at the bank. */
  readonly proof?: Proof;
}

/**
 * Being a closed list, it makes a misspelt proof in the table below fail to compile, rather than
 * at the moment when the customer opens the room.
 */
type Proof =
  | 'wdBuyCoffrel'
  | 'wdBuyMutualFunds'
  | 'wdTradeSecurities'
  | 'wdOrderDetails'
  | 'wdAccountInformation'
  | 'wdCorporateActions'
  | 'wdTimeDeposit';

/** One account holds funds, shares and bonds. */
export const hasInvestments = (profile: CustomerProfile): boolean =>
  accountsIn(profile, categories.investments).length > 0;

/** By group, in the order in which the customer reads them. */
export const rooms = {
  funds: {
    findFund: { icon: 'search', link: 'KRQMUTUALFUNDSEARCH' },
    buyFund: { icon: 'cash', link: 'MUTUALFUND', proof: 'wdBuyMutualFunds' },
    buyPortfolio: { icon: 'offer', link: 'KRQ-MUTUAL-FUND-PORTFOLIO-INTRO' },
    exploreFunds: {
      icon: 'info',
      link: 'LVQ_EMF2_LANDING_100',
      params: { requestFrom: 'krqWealthDashboardMF' },
    },
    sellFund: { icon: 'wallet', link: 'MUTUALFUNDSELL' },
    switchFund: { icon: 'transfer', link: 'LUMORA_FUNDHOLDINGS' },
    savingsPlans: { icon: 'calendar', link: 'VIEWRSP' },
    fundWatchlists: { icon: 'star', link: 'LUMORA_FUNDWATCHLISTS' },
    fundOrders: { icon: 'document', link: 'MUTUALFUNDORDERS', proof: 'wdOrderDetails' },
    fundAccount: { icon: 'account', link: 'MFACCOUNTINFO', proof: 'wdAccountInformation' },
  },
  moneyMarket: {
    buyMoneyMarket: { icon: 'cash', link: 'COFFREL', proof: 'wdBuyCoffrel' },
    saveInMoneyMarket: { icon: 'calendar', link: 'LUMORA_MONEYMARKET' },
    sellMoneyMarket: { icon: 'wallet', link: 'CoffrelSELL' },
    moneyMarketOrders: {
      icon: 'document',
      link: 'MUTUALFUNDORDERS',
      params: { investmentType: 'MONEY_MARKET' },
      proof: 'wdOrderDetails',
    },
  },
  shares: {
    tradeShares: { icon: 'transfer', link: 'TRADENOW', proof: 'wdTradeSecurities' },
    findEtf: { icon: 'search', link: 'ETFSCREENER' },
    shareOrders: { icon: 'document', link: 'TRADESTATUS', proof: 'wdOrderDetails' },
    shareWatchlists: { icon: 'star', link: 'WATCHLIST' },
    shareActions: {
      icon: 'help',
      link: 'LUMORA_CORPORATEACTION',
      proof: 'wdCorporateActions',
      isFor: hasInvestments,
    },
    shareServices: { icon: 'settings', link: 'LVQ_STOCKSERVICES' },
    openShareAccount: {
      icon: 'account',
      link: 'LUMORA_ACQEBROKERAGE',
      // The opposite of the condition on `shareAccount`, so a customer is offered either to open
      // an account or to look at the one he has, never both.
      isFor: (profile: CustomerProfile) => !hasInvestments(profile),
    },
    shareAccount: {
      icon: 'wallet',
      link: 'EBRKACCOUNTINFO',
      isFor: hasInvestments,
      proof: 'wdAccountInformation',
    },
  },
  bonds: {
    findBond: { icon: 'search', link: 'EBONDSINTRO' },
    sellBond: { icon: 'wallet', link: 'EBONDS-INPUT-SELL' },
    bondOrders: { icon: 'document', link: 'EBONDS' },
    bondWatchlist: { icon: 'star', link: 'EBONDSWATCHLIST' },
    bondAdvice: { icon: 'offer', link: 'LUMORA_EBONDS_ADVISORY' },
    bondActions: {
      icon: 'help',
      link: 'LUMORA_CORPORATEACTION',
      proof: 'wdCorporateActions',
      isFor: hasInvestments,
    },
    certificates: { icon: 'calendar', link: 'CERTIFICATESDEPOSIT' },
  },
  deposits: {
    openDeposit: { icon: 'calendar', link: 'LUMORA_KTREFRESH_TIME_DEPOSIT_BOOKING', proof: 'wdTimeDeposit' },
    manageDeposits: { icon: 'settings', link: 'LUMORA_KTREFRESH_TIME_DEPOSIT_MANAGE' },
    depositNewMoney: { icon: 'offer', link: 'LUMORA_KTREFRESH_CERTIFICATE_OF_DEPOSIT_MANAGE' },
    dualCurrency: {
      icon: 'transfer',
      link: 'LUMORA_BELLQUAY',
      params: { containerId: 'QJV_DASHBOARD' },
    },
    savingsBooster: { icon: 'star', link: 'SURGELLE' },
  },
  currencies: {
    currencyRates: { icon: 'info', link: 'QXPEFXRATES' },
    exchangeMoney: { icon: 'transfer', link: 'QXPEFXBUYSELL' },
    currencyOrders: { icon: 'document', link: 'QXPEFXALERTSORDERS' },
    currencyWallet: { icon: 'wallet', link: 'LUMORA_QXP_LANDING_PAGE' },
  },
  reports: {
    wealthAnalysis: { icon: 'info', link: 'WEALTHANALYSIS' },
    portfolioFinance: { icon: 'cash', link: 'PORTFOLIOFINANCE' },
    investmentAccounts: { icon: 'account', link: 'LUMORA_INVESTMENTS' },
    statementHighlights: { icon: 'document', link: 'LUMORA_WEALTH_STATEMENTS' },
    adviserReports: { icon: 'document', link: 'LUMORA_FHWREPORT', isFor: hasInvestments },
    meetManager: { icon: 'calendar', link: 'RMAPPOINTMENT', isFor: hasRelationshipManager },
    askManager: { icon: 'help', link: 'CHATTERMS', needsManager: true },
  },
  profile: {
    investmentProfile: { icon: 'shield', link: 'KRQINVESTMENTPROFILE' },
    knowledgeAssessment: { icon: 'document', link: 'CKA' },
    investorConsent: { icon: 'account', link: 'LUMORA_INVESTORCONSENT' },
    professionalInvestor: { icon: 'star', link: 'LUMORA_PROFESSIONALINVESTOR' },
    specialCare: { icon: 'help', link: 'LUMORA_SPECIALCARE' },
  },
} as const satisfies Readonly<Record<string, Readonly<Record<string, Room>>>>;

/**
 * Taken from the table itself, so a new group there has to get its icon on the dashboard before
 * the code compiles.
 */
export type RoomGroup = keyof typeof rooms;
/**
 * Collects the ids group by group. A plain `keyof` over the union of all groups would leave only
 * the ids that they have in common, and there are none. The group isn't part of the id, so an id
 * has to be unique across the whole table.
 */
type RoomId = { [Group in RoomGroup]: keyof (typeof rooms)[Group] }[RoomGroup];

/**
 * The cast is needed because `Object.keys` gives plain strings. They come in the order of the
 * table, which thereby decides the order of the groups on the screen.
 */
export const roomGroups = Object.keys(rooms) as readonly RoomGroup[];

export interface OfferedRoom extends Room {
  readonly id: RoomId;
}

/**
 * Each entry is read as a `Room`, because the exact types of the table lack the optional fields
 * where a room doesn't set them. The spread makes new objects, so the id is added without touching
 * the table.
 */
const roomsIn = (group: RoomGroup): readonly OfferedRoom[] =>
  Object.entries<Room>(rooms[group]).map(([id, room]) => ({ ...room, id: id as RoomId }));

/** Leads investors to all that they can do, and to nothing that the market or the app hasn't got. */
@Injectable({ providedIn: 'root' })
export class RoomWays {
  private readonly managerChat = inject(ManagerChat);
  private readonly features = inject(FeatureLinks);
  private readonly links = inject(LinkTargets);
  private readonly pages = inject(LumoraPages);
  private readonly wayBack = inject(WayBack);
  private readonly stepUp = inject(StepUp);
  private readonly utils = inject(AppUtils);
  private readonly store = inject(AppStore);

  has(link: string): Promise<boolean> {
    return this.features.isOffered(link);
  }

  /**
   * The cheap checks come first, and the features are asked just about the links that are left.
   * Each step filters, so the rooms keep the order of the table.
   */
  async offered(group: RoomGroup): Promise<readonly OfferedRoom[]> {
    // Without a profile, the conditions get an empty one and still have to give an answer.
    const profile = this.store.getCustomerProfile() ?? {};
    const forHim = roomsIn(group).filter(({ isFor }) => isFor?.(profile) ?? true);
    // The chat is asked only if a room left in this group needs a manager, as `askManager` among
    // the reports does. Other groups don't wait for it. `firstValueFrom` takes the first answer
    // and stops listening, so a manager who comes later shows only when the group is asked for
    // again.
    const managerIsThere =
      forHim.some(({ needsManager }) => needsManager) && (await firstValueFrom(this.managerChat.isThere$));
    // In a group where no room needs a manager, `managerIsThere` is false, and yet nothing is
    // lost, because the second half of the condition holds for each room.
    const all = forHim.filter(({ needsManager }) => managerIsThere || !needsManager);
    // One question for the whole group, instead of one for each room.
    const links = await this.features.offered(all.map(({ link }) => link));
    return all.filter(({ link }) => links.has(link));
  }

  /**
   * The icon isn't needed to get there, so other parts can open a link without making up a whole
   * room.
   */
  open({ link, params = {}, proof }: Omit<Room, 'icon'>): void {
    const follow = () => this.follow(link, params);
    // Following is handed over as a callback and not called here, since the link may be followed
    // only once the proof is given.
    if (proof) this.stepUp.afterProof(proof, follow);
    else follow();
  }

  /** Back from there, he is here again. */
  lead(address: string, params: LinkParameters = {}): void {
    // Encodes names and values, and turns numbers and booleans into text first, because
    // `URLSearchParams` takes pairs of strings.
    const query = new URLSearchParams(
      Object.entries(params).map(([name, value]) => [name, String(value)]),
    ).toString();
    // Without params no question mark is added. With `investmentType` set to MONEY_MARKET, the
    // address ends in '?investmentType=MONEY_MARKET'.
    this.wayBack.leadOn(query ? `${address}?${query}` : address);
  }

  private follow(link: string, params: LinkParameters): void {
    // Callers don't wait for this, so a failed search is told to the customer from here and
    // doesn't reach `open`.
    this.links.find(link).then(
      (target) => {
        // A link may be unknown or known without an address. Both cases go to the pages, which get
        // the link's name instead of an address.
        if (target?.address) this.lead(target.address, params);
        else this.pages.navigateWithDeeplink(link, params);
      },
      (error: object) => this.utils.notifyError(error),
    );
  }
}
