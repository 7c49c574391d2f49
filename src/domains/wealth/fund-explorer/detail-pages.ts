/*
 * Describes the page of a fund, its drawers and its mail form as data for the page builders.
 * Blocks take their content from methods of the providers, and each call maps the outcomes it can
 * have to the next screen, so the decisions fall in the providers and the routes are laid down
 * here. The page itself starts by loading a fund from its link, whereas the drawers and the form
 * require one that is already open. All of them use the same fund provider, which is how a drawer
 * knows what to show.
 */
import type { Block } from '#core/domains/page';
import {
  accordion,
  asSheet,
  block,
  button,
  call,
  chips,
  close,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  note,
  onlyIf,
  open,
  page,
  provider,
  replace,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { mailText } from '../shared/mail-text';
import { detailText as text, fundText } from './texts';

const fund = provider('FundPage');
const bookmark = provider('FundBookmark');
const fundSwitch = provider('FundSwitch');
const start = open('lvq-pg-emf2-landing-100');
const again = open('lvq-pg-mutualfund-funddetails');
/**
 * Shared by the drawers and the mail form, which load nothing themselves: without an open fund the
 * way leads back to the landing screen.
 */
const isOpen = onlyIf(fund.isOpen, start);

/**
 * The buttons for buying and for switching both run this, so the outcome decides the route and not
 * the button tapped. A switch asks a second provider whether it can take the fund, and has a
 * screen of its own for a no.
 */
const take = call(fund.clickBuyFund, {
  buy: open('lvq-pg-mf-buy-relationship'),
  FROM_HOLDING: open('lvq-pg-mf-buy-relationship'),
  switch: call(fundSwitch.takeFound, {
    taken: open('lvq-pg-mf-switch-main'),
    none: open('lvq-pg-mf-switch-not-this'),
  }),
});

export const fundDetails = page({
  titleFrom: bookmark.fundHeader,
  entry: call(fund.initMFDetailDeeplink, {
    LUMORA_MF_DETAIL_SUCCESS: enter,
    none: start,
    notRecommended: open('lvq-pg-mf-buy-not-recommended'),
    error: open('lvq-pg-mutualfund-funddetails-unavailable'),
  }),
  action: {
    icon: 'c-bookmark',
    label: text.Lbl_Bookmark,
    onTap: call(bookmark.openAddRemove, {
      lists: open('lvq-pg-mf-watchlist-500'),
      none: open('lvq-pg-mf-watchlist-100'),
      error: open('lvq-pg-mf-watchlist-unavailable'),
    }),
  },
  onShown: tell(fund.renewInvestors),
  onTooltip: { tooltipClosure: tell(bookmark.closeIntroTooltip) },
  blocks: [
    note(fund.getEMF2FundDetailTooltipText),
    block('v2-label-icon-group', {
      from: fund.price,
      set: { layoutVariation: 'stacked', titleVariation: 'small-neutral', valueVariation: 'primary-strong' },
    }),
    block('v2-perfm-graph', {
      from: fund.course,
      set: { yearOptionFor: ['6months', '1year', '3years', '5years'] },
      on: { itemClicked: tell(fund.choosePeriod) },
    }),
    accordion(
      {
        from: fund.sections,
        onExpand: tagged(fund.fundDetailAccordionExpanded),
      },
      ({ head }) => [head('v2-label-icon-group', {})],
    ),
    ways(fund.obstacle, call(fund.seeRiskProfile, { screens: toScreen('RISKPROFILE', fund.investor) })),
    note(fundText.Txt_AnnualPerf_Disc),
  ],
  footer: [
    button(text.Btn_Buy, take, { when: fund.isForPurchase }),
    button(text.Btn_Switch, take, { when: fund.isForSwitch }),
  ],
});

/**
 * Starts again from the fund's details and not from the landing screen, unlike the entries above.
 */
export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  message: fund.getFundDetailErrorData,
  start: again,
});

const drawer = (...blocks: readonly Block[]) => page({ entry: isOpen, blocks });

export const returns = drawer(details(fund.returns));
export const keyFacts = drawer(details(fund.keyFacts), details(fund.fees));
/**
 * The chips and the chart aren't tied to each other here. A choice is told to the provider, and
 * the chart follows through what the provider then gives as its exposure.
 */
export const exposure = drawer(
  details(fund.risk),
  note(fund.showRiskFaqTooltip),
  chips(text.Lbl_Exposure, fund.exposures, tell(fund.chooseExposure)),
  block('v2-label-doughnut-chart', { from: fund.exposure }),
);
export const holdings = drawer(details(fund.holdings));
export const documents = drawer(
  ways(fund.documents, tell(fund.openDocument)),
  way(text.Lbl_Detail_SendDocumentsToEmail, open('lvq-pg-mutualfund-funddetails-mail'), {
    icon: 'c-email',
    when: fund.getSendDocument,
  }),
);

/**
 * The address reaches the provider as it is typed, so sending needs no argument. A mistyped one
 * keeps the form open to be mended, a refusal puts the failure screen in its place, and an unknown
 * outcome closes the form just as success does.
 */
export const mail = asSheet(
  formPage({
    title: mailText.Hdr_Email,
    entry: isOpen,
    intro: mailText.Txt_EmailID_Disclaimer,
    fields: [field(mailText.Lbl_Email, fund.emailField, tell(fund.typeEmail))],
    submit: [
      mailText.Btn_Send,
      call(fund.sendDocuments, {
        sent: close(),
        mistyped: stay,
        refused: replace('lvq-pg-mutualfund-funddetails-mail-failed'),
        unknown: close(),
      }),
    ],
  }),
);

export const notSent = errorSheet({ title: text.Hdr_NotSent });
