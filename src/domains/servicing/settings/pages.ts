/*
 * Puts together the pages of the settings menu: a narrow and a wide layout, the sub-menu of one
 * section, the favourites picker with its explanation, and the page for a failed load. The pages
 * hold no state; they read live values from the providers and hand taps back to them. A provider
 * method answers with a key such as 'shown' or 'gone', and the object given to `call` names the
 * step for that key, so both sides must use the same keys.
 */
import {
  back,
  block,
  call,
  close,
  emptyList,
  enter,
  menuPage,
  note,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  repeater,
  section,
  sheet,
  stay,
  type Step,
  tagged,
  tell,
  toLegacy,
  toNative,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { entries, type WayOut } from './entries';
import { pickerClick, pickerView, settingsView } from './tags';
import { searchText, spokenText, text } from './texts';

const settings = provider('ProfileSettings');
const blocks = provider('SettingsBlocks');
const picked = provider('SettingsFavourites');
const row = 'v2-label-icon-group';
/** Of a title over shortcuts. */
const titleVariation = 'small-strong-neutral';
const heading = { role: 'heading', ariaLevel: 2 };
/**
 * The wide layout needs no start of its own: the menu's entry answers 'wide' on a desktop and
 * leads on from there.
 */
const start = open('lvq-pg-settings-menu');
const failed = open('lvq-pg-settings-unavailable');

/** A step for each way out of the design system that an entry may take. */
const waysOut = Object.fromEntries(
  Object.entries(entries).flatMap(([menuId, entry]) => [
    ...('screen' in entry ? [[entry.screen, toScreen(entry.screen)]] : []),
    ...('digitalWealth' in entry ? [[entry.digitalWealth, toScreen(entry.digitalWealth)]] : []),
    ...('legacy' in entry ? [[entry.legacy, toLegacy(entry.legacy)]] : []),
    ...('native' in entry ? [[entry.native, toNative(entry.native, { menuId })]] : []),
  ]),
) as Readonly<Record<WayOut, Step>>;

/**
 * `yourProfileClick` answers with the name of a way out, and that name is the key here:
 * 'CONTACTDETAILS' finds the step built from 'CONTACTDETAILS'. It answers 'noop' when the step-up
 * isn't passed, when the entry isn't offered, or when the provider has already followed a link by
 * itself, so the page must then do nothing more.
 */
const outcomes = { ...waysOut, noop: stay };
/**
 * The payload of the tapped row is the entry's id, which both the tag and the click look up among
 * the offered entries.
 */
const openEntry = tagged(settings.getEntrySiteCatalyst, call(settings.yourProfileClick, outcomes));

const pickFavourites = tagged(picked.addFavoritesSiteCat, open('lvq-pg-settings-favourites'));

/**
 * Takes off the 'isNavFromPNS' mark that opening an entry sets, and 315 ms later restores full
 * screen and the status bar. Both layouts and the sub-menu need it, as the customer may come back
 * to either.
 */
const onShown = tell(settings.profileSettingsPageRender);
/**
 * Help is opened like an entry with the fixed id 'help', step-up included, and therefore needs the
 * same outcomes.
 */
const action = {
  icon: 'c-help',
  label: spokenText.Lbl_A11Y_Help_Button,
  onTap: call(settings.openHelp, outcomes),
};

/** What both layouts begin with. */
const top = [
  block('v2-search-bar', {
    from: settings.getQuickSearch,
    set: { placeholder: searchText.Lbl_select, cancelText: searchText.Lbl_cancel },
    on: {
      valueChanged: tell(settings.searchByKeyword),
      searchIconClick: tagged(blocks.getProfileSearchResultSectionSitecatalyst),
    },
  }),
  section({}, [ways(settings.results, openEntry)]),
  emptyList(text.Txt_NoResult, { when: settings.hasNoResult }),
  section({}, [ways(settings.connectwithus, toScreen('GETINTOUCH'))]),
];

/**
 * Title and shortcuts both come from `shelf`, which gives an empty list when no shortcut is
 * offered or a keyword is typed. They therefore come and go together, and no title is left over
 * nothing.
 */
const quickAccess = section({}, [
  block(row, {
    from: settings.quickAccessTitle,
    set: { titleVariation, a11yUIUXAria: { title: heading } },
  }),
  block('v2-abt-005', { from: settings.syncQuickAccess, on: { actionClicked: openEntry } }),
]);

/**
 * The text is a label joined to the date, so without the condition the label would stand alone for
 * a customer whose last login isn't known.
 */
const lastLogin = note(settings.loadLastLogin, { when: settings.hasLastLogin });

/**
 * Loading also empties the keyword and reads the favourites again, so the page begins unsearched.
 * Once a keyword other than blanks is typed, the sections and quick access give way to the
 * results. A tapped section passes its id on as the argument `section`, by which the sub-menu
 * finds it.
 */
export const menu = page({
  title: text.Txt_Profile_Settings_header_Content,
  action,
  tag: settingsView,
  onShown,
  entry: call(settings.getProfileSettingsMenu, {
    shown: enter,
    wide: open('lvq-pg-settings-desktop'),
    error: failed,
  }),
  blocks: [
    ...top,

    section({}, [
      block(row, {
        when: picked.checkFavoriteSaved,
        set: {
          title: text.Txt_Profile_settings_Favorites,
          titleVariation,
          titleIcon: 'c-information',
          titleIconColor: 'tap',
          titleIconVariation: 'xsmall',
          a11yUIUXAria: {
            title: heading,
            titleIconAria: { ariaLabel: text.Txt_Profile_settings_Favorites_i_button },
          },
        },
        on: { titleIconClicked: open('lvq-pg-settings-about-favourites') },
      }),
      block('v2-abt-005', {
        from: picked.shown,
        set: { variation: 'divider' },
        on: { actionClicked: openEntry },
      }),
      way(text.Txt_PnS_Add_Btn, pickFavourites, {
        icon: 'c-star',
        note: text.Txt_NoFavorites,
        when: picked.canAdd,
      }),
      way(text.Txt_PnS_Manage_Btn, pickFavourites, { icon: 'c-edit', when: picked.checkFavoriteSaved }),
    ]),
    quickAccess,
    section({}, [
      ways(settings.sections, call(settings.chooseSection, { chosen: open('lvq-pg-settings-section') }), {
        when: settings.isBrowsing,
      }),
    ]),
    lastLogin,
  ],
});

/** For wide screens: each section is a block of its own, and what it holds stands in it. */
export const desktop = page({
  title: searchText.Hdr_Profile_Settings_and_more,
  action,
  tag: settingsView,
  onShown,
  entry: call(settings.getProfileSettingsBlocks, { shown: enter, error: failed }),
  blocks: [
    ...top,
    quickAccess,
    repeater(blocks.processSectionData, { section: 'lvq-pg-settings-block' }),
    lastLogin,
  ],
});

/**
 * Has no entry call, so it loads nothing itself. Its rows open entries just as the menu's do, but
 * take their tag from the blocks provider.
 */
export const sectionBlock = page({
  blocks: [
    section({}, [
      ways(
        blocks.rows,
        tagged(blocks.getProfileSearchSectionCTASitecatalyst, call(settings.yourProfileClick, outcomes)),
      ),
      block(row, {
        from: blocks.more,
        set: { titleVariation: 'tap' },
        on: { labelClicked: tell(blocks.unfold) },
      }),
    ]),
  ],
});

/**
 * The menu is loaded again only if an entry has been opened since the last load; otherwise the
 * stored one serves. A section that is no longer in it answers 'gone', which leads to the start
 * instead of an empty page.
 */
export const subMenu = menuPage({
  titleFrom: settings.getSettingsSubmenuTitle,
  onShown,
  entry: call(settings.getProfileSettingsSubMenu, { shown: enter, gone: start, error: failed }),
  rows: [section({}, [ways(settings.sectionRows, openEntry)])],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave: back });

export const aboutFavourites = sheet({
  title: text.Txt_Profile_settings_Favorites,
  blocks: [paragraph(text.Txt_AboutFavorites)],
});

/**
 * Ticks stay apart from the saved favourites until Save, which closes the sheet as its follow-up
 * step and is enabled only after a change. Cancel just closes and saves nothing.
 */
export const favourites = pickerSheet({
  titleFrom: picked.getFavsHeader,
  tag: pickerView,
  entry: call(picked.beginPicking, { picking: enter, gone: start }),
  options: picked.options,
  onPick: tell(picked.pick),
  search: { label: text.Lbl_select_favs, cancel: text.Lbl_cancel_favs, clear: text.Txt_PnS_Clear_a11y },
  noResult: text.Txt_PnS_AddFavs_Error,
  footer: [
    text.Txt_PnS_AddFavs_Save_Btn,
    tagged(pickerClick('Save'), tell(picked.saveSelectedFavs, { then: close() })),
    { enabled: picked.isChanged },
  ],
  cancel: [text.Txt_PnS_AddFavs_Cancel_Btn, tagged(pickerClick('Cancel'), close())],
});
