/*
 * Lays out the page of a customer's investments and the one for a customer who has none. On entry
 * the provider's arrive answers with a key, and the map beside the call turns it into showing,
 * staying or opening another page. The blocks then read their content from the provider's methods,
 * and most taps go back to it in the same way: a method returns a key, the map names the
 * destination. A new key in the provider therefore needs its entry in the map here.
 */
import { accountLook } from '#business/account-row';
import {
  block,
  call,
  chips,
  details,
  enter,
  into,
  note,
  open,
  page,
  pageView,
  provider,
  stay,
  section,
  toLegacy,
  toScreen,
  unavailablePage,
  way,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

/**
 * The name has to be a key of the providers in domain.ts, where the class behind it is loaded.
 */
const investments = provider('Investments');
const krq = provider('Xsellkrqcard');
const row = 'v2-label-icon-group';

/**
 * Choosing a chip opens this same page with another accountId, so arrive runs again and sets the
 * state from which the blocks read. Arrive answers elsewhere when the link names an account that
 * is not among the customer's investments, and none when several groups exist and nothing tells
 * which one is meant. Of the two sources of statement lines, at most one has any: the closed ones
 * are empty as soon as statements can be opened.
 */
export const investment = page({
  title: text.Hdr_Investments,
  tag: pageView(withCountryCode('MobileApp|Lumora|Investments')),
  entry: call(investments.arrive, {
    shown: enter,
    none: stay,
    elsewhere: open('dashboardpage'),
    noAccount: open('lvq-pg-investment-none'),
  }),
  blocks: [
    chips(
      text.Lbl_Choose,
      investments.choices,
      call(investments.choose, { chosen: open('lvq-pg-investment-details') }),
      { when: investments.hasSeveral },
    ),
    block(row, {
      from: investments.worth,
      set: {
        title: text.Lbl_Worth,
        layoutVariation: 'centre',
        titleVariation: 'normal-neutral',
        valueVariation: 'primary-strong',
      },
    }),
    section({}, [
      block('v2-abt-005', {
        from: into('itemsData', investments.createBubbleData),
        on: {
          actionClicked: call(investments.follow, {
            invest: toLegacy('INVSTMNT_DEPOSIT', investments.shownOne),
            trade: toScreen('TRADENOW'),
          }),
        },
      }),
    ]),
    section({}, [
      block(row, {
        from: investments.getPDInvestmentDetails,
        set: { ...accountLook, actionIconVariation: 'next' },
        on: { iconClicked: toLegacy('ADA', investments.chosen) },
      }),
    ]),
    section({}, [
      ways(
        investments.getstatementPDdetais,
        call(investments.openStatements, { chosen: open('lvq-pg-estatement-list') }),
      ),
      details(investments.closedStatements),
      way(text.Btn_Highlights, open('lvq-pg-wealth-statement-highlights'), { icon: 'c-chart' }),
      way(text.Btn_Reports, open('lvq-pg-fhw-before'), { icon: 'c-document' }),
      way(text.Btn_Analysis, open('lvq-pg-wealth-analysis'), { icon: 'c-chart' }),
      way(text.Btn_BondOrders, toScreen('EBONDS'), { icon: 'c-clock' }),
      way(text.Btn_Funds, open('lvq-pg-emf2-landing-100'), { icon: 'c-search' }),
      way(text.Btn_FundOrders, toScreen('MUTUALFUNDORDERS'), { icon: 'c-clock' }),
      way(text.Btn_HeldFunds, open('lvq-pg-mf-holdings'), { icon: 'c-coins' }),
      way(text.Btn_SavingsPlans, open('lvq-pg-rsp-accounts'), { icon: 'c-savings' }),
      way(
        text.Btn_RiskProfile,
        call(investments.openRiskProfile, {
          screens: toScreen('RISKPROFILE', investments.shownRelationship),
        }),
        { icon: 'c-portfolio' },
      ),
      way(text.Btn_Meet, toScreen('RMAPPOINTMENT'), {
        icon: 'c-calendar',
        when: investments.canMeetManager,
      }),
    ]),
    section({}, [ways(krq.getMore, call(krq.openGetMore, { card: open('lvq-pg-krqcard-landing') }))]),
    note(text.Txt_Risk),
  ],
});

/**
 * Arrive leads here, through the key noAccount, when the customer's profile has no investment
 * accounts at all.
 */
export const noAccount = unavailablePage({ title: text.Hdr_None, message: text.Txt_None });
