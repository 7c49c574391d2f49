/*
 * Declares the insurance pages as data for the page builders, with the InsuranceDiscovery provider
 * behind their content, conditions and taps. The landing comes first: its entry loads the content
 * into the visit, from which info, listing and partner read. A tap on an offer calls a provider
 * method that notes the choice in the visit and returns a key, and a table of handlers turns the
 * key into the next page or call. Info, listing and partner check on entry for what they need and
 * otherwise lead to the landing.
 */
import {
  asSheet,
  back,
  block,
  call,
  close,
  confirmSheet,
  enter,
  heading,
  headline,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  resultPage,
  section,
  tagged,
  tell,
  toNative,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { clicks, views } from './tags';
import { text } from './texts';

const discovery = provider('InsuranceDiscovery');
const start = open('lvq-pg-insurance-landing');
const isOpen = onlyIf(discovery.isOpen, start);
const openProduct = open('lvq-pg-insurance-product');
const openTalk = tell(discovery.openTalk);

/**
 * The keys are the answers of getCreditInsuredStaticCTA. It stores the credit screen before it
 * answers CREDITSHIELD, and getCreditShieldData needs that screen, so the native call has to
 * follow it, or a lead that has stored one.
 */
const credit = {
  CREDITSHIELD: toNative('STO', discovery.getCreditShieldData),
  NOCREDIT: open('lvq-pg-insurance-no-credit'),
};
/**
 * Covers the answers of the provider's lead. An offer of credit protection without a campaign in
 * the content answers ASKFORCREDIT: the bank is then asked for the offer, and that answer goes
 * through the credit table, to the native screen or to the no-credit sheet.
 */
const places = {
  CREDITSHIELD: credit.CREDITSHIELD,
  ASKFORCREDIT: call(discovery.getCreditInsuredStaticCTA, credit),
  LINK: tell(discovery.openLink),
  PRODUCT: openProduct,
  CALLBACK: openTalk,
};

/**
 * The order within a tap matters: chooseKind stores the kind before the listing opens, since the
 * listing turns back without one. An insight answers ZORVWEBVIEW to open at once, or AIAWEBVIEW to
 * pass the partner sheet first, which then calls the same openInsight.
 */
export const landing = menuPage({
  title: text.Hdr_Landing,
  tag: views.landing,
  entry: call(discovery.getDiscoveryContent, {
    found: enter,
    error: open('lvq-pg-insurance-unavailable'),
  }),
  action: {
    icon: 'c-question',
    label: text.Hdr_Info,
    onTap: tagged(clicks.info, open('lvq-pg-insurance-info')),
  },
  rows: [
    note(discovery.promisedCall),
    heading(text.Hdr_JustForYou, { when: discovery.hasJustForYou }),
    block('v2-image-label-group', {
      from: discovery.justForYou,
      when: discovery.hasJustForYou,
      viewmode: 'scroller-x-view',
      set: { variation: 'card', imgVariation: 'large', direction: 'column' },
      on: {
        buttonClicked: tagged(
          discovery.getJustForYouSiteCatalyst,
          call(discovery.selectedJustForYouPage, places),
        ),
      },
    }),
    section({}, [
      block('v2-abt-005', {
        from: into('itemsData', discovery.icons),
        on: {
          actionClicked: tagged(
            discovery.getDiscoveryOffersSiteCatalyst,
            tell(discovery.chooseKind, { then: open('lvq-pg-insurance-listing') }),
          ),
        },
      }),
    ]),
    section({}, [
      ways(discovery.ownPages, tagged(discovery.getProfilingSiteCatalyst, tell(discovery.openFeature))),
    ]),
    heading(text.Hdr_QuickGlance, { when: discovery.hasQuickGlance }),
    section({}, [
      ways(
        discovery.quickGlance,
        tagged(discovery.getQuickGlanceArrowSiteCatalyst, call(discovery.selecteQuickGlance, places)),
      ),
    ]),
    heading(text.Hdr_Intro, { when: discovery.hasIntroOffers }),
    section({}, [ways(discovery.introOffers, call(discovery.selectedIntroOfferPage, places))]),
    heading(text.Hdr_Insights, { when: discovery.hasInsights }),
    section({}, [
      ways(
        discovery.insights,
        tagged(
          clicks.insight,
          call(discovery.popularTabOffer, {
            ZORVWEBVIEW: tell(discovery.openInsight),
            AIAWEBVIEW: open('lvq-pg-insurance-partner'),
          }),
        ),
      ),
    ]),
    heading(text.Hdr_Help),
    section({}, [
      way(text.Hdr_Talk, tell(discovery.talkInGeneral), { icon: 'c-phone' }),
      way(text.Btn_Questions, tagged(clicks.questions, tell(discovery.openContact)), {
        icon: 'c-chat',
        when: discovery.hasContact,
      }),
    ]),
  ],
  onBack: leave,
  onPullDown: start,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const info = menuPage({
  title: text.Hdr_Info,
  tag: views.info,
  entry: isOpen,
  rows: [
    block('v2-image-label-group', { from: into('imgSrc', discovery.getDiscoveryCVPDrawerHeaderData) }),
    headline('c-insurance', text.Hdr_How, text.Txt_How),
    way(text.Btn_Video, tell(discovery.playDiscoveryVideo), { icon: 'c-play', when: discovery.hasVideo }),
  ],
  note: text.Txt_Partners,
  footer: [text.Btn_Continue, tagged(clicks.continueFromInfo, back)],
});

/**
 * The title, the tag and the rows need the kind, so entry checks it first. chooseProduct runs
 * before the product page opens, because that page's own entry asks for a chosen product.
 */
export const listing = menuPage({
  titleFrom: discovery.kindName,
  tag: discovery.getDiscoveryListingSiteCatalyst,
  entry: onlyIf(discovery.hasKind, start),
  rows: [
    ways(discovery.listedCovers, tell(discovery.openFeature)),
    ways(discovery.listedProducts, tell(discovery.chooseProduct, { then: openProduct })),
    way(text.Btn_Credit, call(discovery.getCreditInsuredStaticCTA, credit), {
      icon: 'c-card',
      note: text.Txt_Credit,
      when: discovery.hasCreditProtection,
    }),
    ways(discovery.sharedCovers, tell(discovery.getShareLinkout)),
  ],
});

export const partner = confirmSheet({
  title: text.Hdr_Partner,
  tag: views.partner,
  entry: onlyIf(discovery.hasInsight, start),
  intro: text.Txt_Partner,
  confirm: [text.Btn_Continue, tagged(clicks.partner, tell(discovery.openInsight, { then: close() }))],
});

/**
 * Has no entry check, as it shows fixed texts and reads nothing from the visit.
 */
export const noCredit = asSheet(
  resultPage({
    kind: 'nothing',
    title: text.Hdr_NoCredit,
    message: text.Txt_NoCredit,
    done: [text.Btn_Done, close()],
  }),
);
