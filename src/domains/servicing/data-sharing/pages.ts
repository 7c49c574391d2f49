/*
 * Lays out the consent pages: the list with its sort sheet, one consent, the stop confirmation and
 * its results. Blocks read their values from the provider, and taps call its methods, whose
 * returned keys choose the next step from the map beside the call. The pages share the provider's
 * state, so a row must be chosen before the consent page can open; entry checks send a customer
 * who arrives without that state back to the list.
 */
import {
  accordion,
  block,
  button,
  call,
  chips,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  fixed,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  stay,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { sharedData } from './shared-data';
import { text } from './texts';

const iads = provider('Iads');
const start = open('lvq-pg-iads-consents');
/**
 * The provider adds the current tab to the key "list", so the entry of the consents page opens the
 * same direction again.
 */
const backToList = call(iads.backToList, { list: start });
const row = 'v2-label-icon-group';

const error = open('lvq-pg-iads-unavailable');
/**
 * After a change of tab or status the customer stays on the page, whereas the entry call has to
 * enter it first.
 */
const listed = { listed: stay, error };

export const consents = page({
  title: text.Hdr_Page,
  entry: call(iads.getIadsEligibleSMEFlow, { listed: enter, error }),
  blocks: [
    block('tab-nav', {
      from: iads.tabs,
      when: iads.hasTabs,
      on: { actionClicked: tagged(iads.consentListTabClicked, call(iads.chooseTab, listed)) },
    }),
    paragraph(iads.introduction),
    chips(
      text.Lbl_Status,
      iads.statuses,
      tagged(iads.consentbuttonClicked, call(iads.setbuttonSelectValue, listed)),
    ),
    block('v2-search-bar', {
      from: iads.search,
      set: { placeholder: text.Lbl_Search, btnText: text.Btn_Sort },
      on: {
        valueChanged: tell(iads.searchByKeyword),
        searchIconClick: tagged(iads.consentSearchIadsSitecatalyst),
        filterClicked: open('lvq-pg-iads-sort'),
      },
    }),
    ways(iads.consentRows, tell(iads.choose, { then: open('lvq-pg-iads-consent') })),
    paragraph(iads.noConsentList),
  ],
  footer: [
    button(text.Btn_Link, tell(iads.linkBank, { then: open('lvq-pg-iads-banks') }), {
      when: iads.isIncoming,
    }),
  ],
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start: backToList,
});

/**
 * Picking changes the order in the provider's state and closes the sheet; the rows rearrange from
 * that, without another request to the bank.
 */
export const sort = pickerSheet({
  title: text.Hdr_Sort,
  entry: onlyIf(iads.hasList, start),
  options: iads.sortOptions,
  onPick: tell(iads.chooseSort, { then: close() }),
});

/**
 * The entry check matters because the date details and the lines need a chosen consent. Of the
 * footer buttons, an active incoming consent has Renew and Stop, an archived incoming one Relink,
 * an active outgoing one Stop, and an archived outgoing one none.
 */
export const consent = page({
  title: text.Iads_Hdr_ConsentDetails,
  entry: onlyIf(iads.hasConsent, start),
  blocks: [
    paragraph(iads.getIadsConsentDateDetails),
    details(iads.consentLines),
    accordion(
      {
        from: fixed([
          {
            title: text.Lbl_ShareData_Info,
            accordionBody_layoutName: 'lvq-pg-iads-consent-share-info-detail',
            expanded: true,
          },
        ]),
      },
      ({ head }) => [head(row, {})],
    ),
    block('v2-content-template-001', {
      set: {
        text: text.Lbl_proceednote,
        link: text.Lbl_consent_data_rights,
        subText: text.Lbl_proceedsubnote,
        textVariation: 'small-neutral',
      },
      on: { linkClicked: tell(iads.openDataRights) },
    }),
  ],
  footer: [
    button(text.Btn_Renew, tell(iads.renew, { then: open('lvq-pg-iads-permission') }), {
      when: iads.canRenew,
    }),
    button(text.Btn_Relink, tell(iads.relink, { then: open('lvq-pg-iads-banks') }), { when: iads.canRelink }),
    button(text.Btn_Stop, tagged(iads.doNotShareClickAction, open('lvq-pg-iads-stop')), {
      look: 'secondary',
      when: iads.canStop,
    }),
  ],
});

export const shareInfo = page({ blocks: [sharedData] });

/**
 * A success turns canStop false and isStopped true, which lets the result page open. An unknown
 * outcome leads to the list, which is loaded anew and so shows what the bank holds by then.
 */
export const stop = confirmSheet({
  title: text.Hdr_Stop,
  entry: onlyIf(iads.canStop, start),
  blocks: [accordion({ from: iads.getIadsStopShareInfoHeader }, ({ head }) => [head(row, {})])],
  confirm: [
    text.Btn_Stop,
    call(iads.iadsStopConsentShare, {
      success: open('lvq-pg-iads-stopped'),
      refused: replace('lvq-pg-iads-failed'),
      unknown: backToList,
    }),
    { look: 'negative' },
  ],
});

export const stopInfo = page({
  blocks: [details(iads.getIadsStopShareImpactInfo)],
});

export const stopped = resultPage({
  title: iads.getStoppedDataSharePageHeader,
  entry: onlyIf(iads.isStopped, start),
  message: iads.getStoppedDataShareMsg,
  done: [text.Btn_Done, backToList],
});

export const failed = errorSheet({
  title: text.Hdr_SomethingWrongErr,
  message: text.Txt_SomethingWrongErr1,
  done: [text.Btn_SomethingWrongErr, close()],
});
