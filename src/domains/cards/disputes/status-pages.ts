/*
 * Describes the pages that show what has become of disputes: a frame with two tabs, the lists
 * inside them, and a page about further information. Rows, titles and conditions come from the
 * DisputeDashboard provider, and the wording from the status texts. With only enableDCDispute on,
 * the tabs fall away and the note remains.
 */
import {
  block,
  button,
  cta,
  fixed,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  stay,
  tabs,
  tagged,
  toScreen,
} from '#lumora/builders';
import { informationText, text } from './status-texts';

const dashboard = provider('DisputeDashboard');
const start = open('lvq-pg-dispute-status');

const site = 'MobileApp|Lumora|Transaction Dispute|Dispute Status';
const usual = { site_name: 'Banking' };
const help = 'Dispute Status:Help and Chat';
const needed = 'Additional Information Required';
/**
 * Gives "Dispute Status:Open:Additional Information Required", the name under which analytics hear
 * of a tap on an open dispute.
 */
const item = `Dispute Status:Open:${needed}`;

export const status = page({
  titleFrom: dashboard.disputeDashboardHeaderTxt,
  action: {
    icon: 'c-chat',
    label: text.Lbl_Help,
    onTap: tagged(cta(site, [help, 'Icon', 'Header'], usual), toScreen('HELP')),
  },
  entry: onlyIf(dashboard.isThere, stay),
  blocks: [
    tabs({
      isEqualTabs: true,
      when: dashboard.isEnabled,
      from: fixed([
        { title: text.Dispute_DisputeStatus_Open, item: { layoutId: 'lvq-pg-dispute-open' } },
        { title: text.Dispute_DisputeStatus_Closed, item: { layoutId: 'lvq-pg-dispute-closed' } },
      ]),
    }),
    note(dashboard.getDisputeDashboardBottomInfo),
  ],
});

const row = 'v2-label-icon-group';
const set = { variation: 'divider', valueTagVariation: 'tag-warning' };

/**
 * One handler serves the whole list, but the provider allows a click only on rows whose status is
 * INFORMATION_REQUIRED, which is why the tag can name that case outright.
 */
export const openDisputes = page({
  blocks: [
    block(row, {
      from: dashboard.openDisputes,
      set,
      on: {
        iconClicked: tagged(
          cta(`${site}:Open`, [item, 'Link', 'Middle'], {
            ...usual,
            action: `${needed}|Link|Middle`,
          }),
          open('lvq-pg-dispute-information'),
        ),
      },
    }),
  ],
});

export const closedDisputes = page({ blocks: [block(row, { from: dashboard.closedDisputes, set })] });

/**
 * Asks for isEnabled, not the wider isThere, because only the tabs lead here. Otherwise it goes to
 * the status page, as the button does.
 */
export const information = page({
  title: informationText.Lbl_Hdr_Disputes_AdditionalInfo,
  entry: onlyIf(dashboard.isEnabled, start),
  blocks: [paragraph(informationText.Lbl_Disputes_AdditionalInfo_Desc_1)],
  footer: [button(informationText.Txt_Disputes_AdditionalInfo_Done, start)],
});
