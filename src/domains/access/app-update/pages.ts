/*
 * Declares the screens about app updates: a settings page, a sheet for a customer who is up to
 * date, and a page of news to which both of these lead. Nothing is computed here. Texts are fixed,
 * while rows, tags and effects are references to methods of the `Ota` provider, handed to the
 * builders without being called.
 */
import {
  back,
  block,
  button,
  call,
  close,
  details,
  headline,
  open,
  page,
  paragraph,
  provider,
  section,
  sheet,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { clickOn, settingsPage, viewOf } from './tags';
import { text } from './texts';

const ota = provider('Ota');
const row = 'v2-label-icon-group';

/**
 * The switch gets its position from `mobileData`, and `set` holds what stays the same. Its tag is
 * a method because the name depends on the new position.
 */
export const updates = page({
  title: text.Hdr_Updates,
  tag: viewOf(settingsPage),
  onBack: call(ota.backButtonClicked, { success: back }),
  blocks: [
    paragraph(text.Txt_Updates),
    section({}, [
      details(ota.version),
      block(row, {
        from: ota.mobileData,
        set: {
          title: text.Lbl_MobileData,
          descValue: text.Txt_MobileData,
          isSwitch: true,
          variation: 'divider',
        },
        on: { switchToggle: tagged(ota.getOTAToggleSiteCatalyst, tell(ota.setMobileData)) },
      }),
      way(
        text.Btn_WhatsNew,
        tagged(clickOn(settingsPage, "See What's new", ['Link', 'Footer']), open('lvq-pg-ota-information')),
      ),
    ]),
  ],
});

export const upToDate = sheet({
  title: text.Hdr_UpToDate,
  tag: ota.getOTADrawerSiteCatalyst,
  blocks: [headline('c-success', text.Txt_UpToDate)],
  footer: [
    button(text.Btn_WhatsNew, tagged(ota.getOTASeeWhatsNewSiteCatalyst, open('lvq-pg-ota-information'))),
    button(text.Btn_Later, tagged(ota.getWhatsNewLaterSiteCatalyst, close()), { look: 'secondary' }),
  ],
});

/**
 * `news` brings title and description for the rows, so only the divider is set here.
 */
export const information = page({
  title: text.Hdr_Information,
  tag: ota.getOTAInfoSiteCatalyst,
  blocks: [section({}, [block(row, { from: ota.news, set: { variation: 'divider' } })])],
  footer: [button(text.Btn_Done, tagged(ota.getOTAGetStartedSiteCatalyst, back))],
});
