/*
 * Builds the card and account overview, its variant for customers without cards, a notice for
 * supplementary cards and the page of a single debit card. The pages are declarations: providers
 * supply the rows, the conditions and the outcome names, and each page maps those names to the
 * next screen. The two overviews guard each other on entry, the first sending customers without
 * cards to the second, and the second returning the rest. Most of the remaining constants describe
 * taps and page views for tracking.
 */
import { accountLook } from '#business/account-row';
import {
  back,
  block,
  button,
  call,
  click,
  close,
  cta,
  details,
  emptyList,
  enter,
  heading,
  menuPage,
  onlyIf,
  open,
  page,
  pageView,
  paragraph,
  provider,
  section,
  sheet,
  siteOf,
  stay,
  tagged,
  tell,
  toLegacy,
  toScreen,
  way,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { accountsText, cardsText, debitCardText, statusText, supplementaryText } from './texts';

const manage = provider('ManageCards');
const debit = provider('DebitCard');
const start = open('lvq-pg-managecards-cards');
/**
 * Shared by the account rows and the debit card's header, so that both are drawn by the same
 * block.
 */
const row = 'v2-label-icon-group';

const flow = 'MobileApp|Lumora|Manage Cards and Accounts';
const debitCardPage = `${flow}|Manage Debit Card`;
const site_name = 'Banking';

/**
 * `more` is spread last, so a page can override any value set here. The step "Cards" gives
 * "MobileApp|Lumora|Manage Cards and Accounts|Cards" as both the page name and the action.
 */
const view = (step: string, more: Readonly<Record<string, string | undefined>>) =>
  pageView(`${flow}|${step}`, {
    ...siteOf(`${flow}|`),
    flow_name: 'Manage Cards and Accounts',
    flow_step_num: step,
    action: `${flow}|${step}`,
    ...more,
  });

const lost = 'Report Lost Damage Stolen Card';
/**
 * The page and the action get the country code, while the click's own label goes without it.
 */
const reportLostBtnClickAction = click(
  withCountryCode(`${flow}|Cards`),
  `Manage Cards and Accounts:${lost}`,
  { action: withCountryCode(`${flow}|${lost}`) },
);

const settingsPage = withCountryCode('MobileApp|Lumora|Profile and Settings|Manage Cards');
const getReportLostClickSiteCatalyst = cta(
  settingsPage,
  ['Manage Cards:Report lost Card', 'Link', 'Middle'],
  { site_name: 'Debit Card', cta_clicks: 'Click', action: settingsPage },
);

/**
 * Used by both overviews, so a change here shows on each. An account row opens the deposit page
 * only on the outcome `chosen`. The no-break space in the reactivation tag is part of the tracked
 * value; an ordinary space would make it a different one.
 */
const accountList = section({}, [
  block(row, {
    from: manage.accountRows,
    set: accountLook,
    on: { iconClicked: call(manage.chooseAccount, { chosen: open('lvq-pg-deposit-account') }) },
  }),
  way(
    accountsText.Lbl_Reactivate,
    tagged(
      cta(`${flow}|Accounts`, ['Accounts:Reactivate\u00a0Accounts', 'Link', 'Middle'], {
        site_name,
        cta_clicks: 'Click',
        action: `${flow}|Accounts`,
      }),
      tell(manage.openReactivation),
    ),
    { icon: 'c-refresh', when: manage.canReactivate },
  ),
]);

/**
 * Stands below the debit cards on the first overview and in a section of its own on the second. It
 * is offered only where `hasAccounts` holds.
 */
const application = way(
  cardsText.Btn_Apply,
  tagged(
    cta(debitCardPage, ['Manage Debit Card:Apply for Debit Card', 'Button', 'Footer'], {
      site_name,
      cta_clicks: 'Click',
      action: debitCardPage,
    }),
    open('lvq-pg-debitcard-application'),
  ),
  { icon: 'c-plus', when: manage.hasAccounts },
);

const getTncAtmEntrySiteCatalyst = cta(
  debitCardPage,
  ['Manage Debit Card:Atm card services(including Zorv Nomara)', 'Link', 'Middle'],
  { site_name, cta_clicks: 'Click', action: debitCardPage },
);

/** Whoever has come from the profile's search is on his way back there. */
const onBack = tell(manage.backButtonClickedToNativePage, { then: back });

/**
 * The entry call decides between this page and the accounts page before anything is shown. If the
 * cards could not be had, the message and the retry button appear under one condition; retrying
 * maps `cards` to `stay`, because the page is already open, where the entry call uses `enter`.
 * Credit, supplementary and debit cards each have their own rows and their own chooser, whose
 * outcomes differ: a new credit card goes to the card controls, others to the settings screen.
 */
export const cards = page({
  title: cardsText.Hdr_Cards,
  tag: view('Cards', { pagecat: 'wesl\u00a0account\u00a0services' }),
  entry: call(manage.getManageCardAccountFromNative, {
    cards: enter,
    LUMORA_KTREFRESH_ACC: open('lvq-pg-managecards-accounts'),
  }),
  onShown: tell(manage.renewCards),
  onBack,
  blocks: [
    paragraph(statusText.transaction_ErrorMsg, { when: manage.getManageCardStatus }),
    button(
      statusText.transaction_Error_Retry,
      call(manage.askForCards, { cards: stay, LUMORA_KTREFRESH_ACC: open('lvq-pg-managecards-accounts') }),
      { when: manage.getManageCardStatus, look: 'secondary' },
    ),
    emptyList(cardsText.Txt_NoCards, { when: manage.hasNoCards }),
    section({}, [
      ways(
        manage.creditCardRows,
        tagged(
          manage.getCardSitecatalystManage,
          call(manage.chooseCreditCard, {
            isNew: open('lvq-pg-cardcontrols-card'),
            settings: toScreen('CARDSETTINGS', manage.creditCard),
          }),
        ),
      ),
    ]),
    section({}, [
      ways(
        manage.supplementaryCardRows,
        tagged(
          manage.getReportLostSuppCardActionSiteCat,
          call(manage.chooseSupplementaryCard, {
            plastic: open('lvq-pg-supplementarycard-card'),
            notice: open('lvq-pg-managecards-supplementary'),
          }),
        ),
      ),
      way(cardsText.Btn_GiveCard, tell(manage.giveCard), { icon: 'c-plus', when: manage.canGiveCard }),
    ]),
    section({}, [
      ways(
        manage.debitCardRows,
        tagged(manage.getFlashSiteCatalyst, call(manage.checkCardOption, { go: open('debit-func-list') })),
      ),
      application,
    ]),
    accountList,
    section({}, [
      heading(cardsText.Txt_Profile_settings_report_lost, { when: manage.hasLostReplacement }),
      way(
        cardsText.Lbl_ReportLost,
        tagged(reportLostBtnClickAction, call(manage.reportLost, { screens: toScreen('REPORTLOST') })),
        { icon: 'c-shield', when: manage.canReportLost },
      ),
      way(
        cardsText.Lbl_ReportLostDebitCard,
        tagged(getReportLostClickSiteCatalyst, tell(manage.reportLostDebitCard)),
        { icon: 'c-shield', when: manage.canReportLostDebitCard },
      ),
      way(cardsText.Lbl_Replace, call(manage.replace, { screens: toScreen('REPLACECARD') }), {
        icon: 'c-refresh',
        when: manage.canReplace,
      }),
    ]),
  ],
});

/** For customers who have no cards. */
export const accounts = page({
  title: accountsText.Hdr_Accounts,
  tag: view('Accounts', { pagecat: 'wesl account services', pageEvent: undefined }),
  entry: onlyIf(manage.isAccountOnly, start),
  onBack,
  blocks: [
    emptyList(accountsText.Txt_NoAccounts, { when: manage.hasNoAccounts }),
    accountList,
    section({}, [application]),
  ],
});

/**
 * Reached by the outcome `notice` when a supplementary card is chosen; the other outcome,
 * `plastic`, opens that card's page instead.
 */
export const supplementary = sheet({
  title: supplementaryText.Hdr_Notice,
  blocks: [paragraph(supplementaryText.Txt_Profile_settings_credit_card_content)],
  footer: [button(supplementaryText.Lbl_Profile_settings_credit_card_done, close())],
});

/**
 * `takeCard` has to answer `taken` before the page opens; with `gone` the customer lands on the
 * overview. Each menu row goes through `follow`, so a new kind of row needs its outcome in this
 * map as well. Reporting a loss and replacing pass the same card status value to their screens.
 * The outcome `account` leads into the linkage pages, which come back here with the card's id if
 * the customer had started from this card.
 */
export const debitCard = menuPage({
  titleFrom: debit.manageCardsAccountsHeader,
  tag: debit.getManageCardsDebitCardSiteCatalyst,
  title: debitCardText.Hdr_Profile_settings_Manage_debit_card,
  entry: call(debit.takeCard, { taken: enter, gone: start }),
  rows: [
    section({}, [
      block(row, { from: debit.card, set: { imageIcon: 'c-card', imageColor: 'tap' } }),
      details(debit.linkedAccount),
      paragraph(debitCardText.Txt_ParentUnlocks, { when: debit.waitsForParent }),
    ]),
    section({}, [
      ways(
        debit.menu,
        tagged(
          debit.getFlashManageLimits,
          call(debit.follow, {
            pin: toLegacy('ResetAtmPin', debit.cardToServe),
            onlinePin: open('lvq-pg-onlinepin-new'),
            account: open('lvq-pg-cardlinkage-cards'),
            lostCards: open('lvq-pg-lostcards-cards'),
            newCards: open('lvq-pg-newcards-cards'),
            reportLost: toScreen('REPORTLOST', debit.getDcCardStatusForR47ReplaceCard),
            replace: toScreen('REPLACECARD', debit.getDcCardStatusForR47ReplaceCard),
            LUMORA_CARDPAGE: open('lvq-pg-cardcontrols-card'),
            LUMORA_CARDLOCK: open('lvq-pg-cardcontrols-lock'),
            unlock: open('lvq-pg-cardcontrols-unlock'),
            LUMORA_TRUSTEDMERCHANTS: open('lvq-pg-cardcontrols-merchants'),
          }),
        ),
      ),
      way(debitCardText.Lbl_Terms, tagged(getTncAtmEntrySiteCatalyst, tell(debit.openTerms)), {
        icon: 'c-document',
      }),
    ]),
  ],
});
