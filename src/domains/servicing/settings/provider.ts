import { inject } from '@angular/core';
import { map, of, tap } from 'rxjs';
import { AppService } from '#core/app/app-service';
import { LumoraPages } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import { StorageService } from '#core/device/storage-service';
import type { Entry, Tap } from '#lumora/providers/calls';
import { visit } from '#lumora/providers/visit';
import { entries, type EntryId, entryOf, sectionIcons } from './entries';
import { readFavourites } from './favourites';
import { entriesBelow } from './menu';
import { type Offered, OfferedMenus } from './offered-menu';
import { type Settings, SettingsProvider } from './settings-provider';
import { entryClick } from './tags';
import { searchText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Where the text of the way to the bank is empty, there is none. */
    IsPS_SearchResult_ButtonRemove: boolean;
  }
}

/** Milliseconds until the page stands still. */
const timeToShow = 315;

/** The menu with its search, and the way into each feature. */
export class ProfileSettingsFdm extends SettingsProvider {
  private readonly menus = inject(OfferedMenus);
  private readonly storage = inject(StorageService);
  private readonly pages = inject(LumoraPages);
  private readonly app = inject(AppService);
  private readonly phone = inject(BridgeService);
  private readonly searchText = this.texts(searchText);

  getProfileSettingsMenu = () => this.loadMenu().pipe(map(() => (this.isDesktop ? 'wide' : 'shown')));

  getProfileSettingsBlocks = () => this.loadMenu().pipe(map(() => 'shown' as const));

  /** From a screen that the section has led to, the way back begins here. */
  getProfileSettingsSubMenu({ params: { section } }: Entry) {
    return (this.state.isOutdated ? this.loadMenu() : of(this.state)).pipe(
      map(({ sections }) => {
        const found = sections.find(({ id }) => id === section);
        this.change({ section: found?.id });
        return found ? 'shown' : 'gone';
      }),
    );
  }

  private loadMenu() {
    return this.withLoader(this.menus.load()).pipe(
      tap((menu) => {
        const selectedFavs = readFavourites(this.storage, this.profile?.activeUserId);
        this.change({ ...menu, selectedFavs, keyword: '', isOutdated: false });
      }),
    );
  }

  /** The customer may be back from where the phone has shown the page smaller, or its bar in another colour. */
  profileSettingsPageRender(): void {
    this.appStore.addCustStore('isNavFromPNS', false);
    this.app.showWebView().subscribe();
    visit.scope.after(timeToShow, () => {
      this.phone.setWebViewAsFullScreen(true);
      this.app.setDefaultStatusBarColor();
      this.app.screenLoaded().subscribe();
    });
  }

  getQuickSearch = () => this.live(({ keyword }) => ({ value: keyword }));

  searchByKeyword({ payload: keyword }: Tap<string>): void {
    this.change({ keyword });
  }

  isBrowsing = () => this.live(({ keyword }) => !keyword.trim());
  results = () => this.live((state) => this.found(state).map(this.row));
  hasNoResult = () => this.live((state) => this.hasMissed(state));

  /** Who finds nothing can ask the bank, unless the market wants it otherwise. */
  connectwithus = () =>
    this.live((state) => {
      const label = this.text.Txt_Profile_settings_Search_ActionControl;
      const isRemoved = label === '' && this.rule('IsPS_SearchResult_ButtonRemove') === true;
      if (!this.hasMissed(state) || isRemoved) return [];
      const { icon } = entries.connect_Withus;
      return [{ title: label || this.words.connect_Withus.title, imageIcon: icon, payload: undefined }];
    });

  private hasMissed = (state: Settings) => Boolean(state.keyword.trim()) && this.found(state).length === 0;

  loadLastLogin = () => this.text.Txt_Setting_LastLogin + this.lastLogin;
  hasLastLogin = () => this.live(({ keyword }) => !keyword.trim() && this.lastLogin !== '');

  syncQuickAccess = () => this.live((state) => this.shelf(state.quickAccess, state));

  quickAccessTitle = () => {
    const {
      Txt_Profile_quicksettings_actions: title,
      Txt_Profile_Settings_quicksettings_Title_Content: descValue,
    } = this.isDesktop ? this.searchText : this.text;
    return this.live((state) => this.shelf(state.quickAccess, state).map(() => ({ title, descValue })));
  };

  sections = () =>
    this.live(({ sections }) =>
      sections.map((section) => ({
        title: this.groupTitle(section),
        imageIcon: sectionIcons[section.id],
        payload: section.id,
      })),
    );

  chooseSection = ({ payload: section }: Tap<string>) => ({ key: 'chosen', args: { section } }) as const;

  getSettingsSubmenuTitle = () =>
    this.live((state) => (state.section ? this.sectionTitle(state.section, state) : ''));

  /** A group within the section is a heading above its first entry. */
  sectionRows = () =>
    this.live(({ sections, section, offered }) =>
      (sections.find(({ id }) => id === section)?.menuList ?? []).flatMap((item) => {
        const ids = entriesBelow(item).map(({ id }) => id);
        return offered
          .filter(({ id }) => ids.includes(id))
          .map((one, index) => ({
            ...this.row(one),
            sectionTitle: item.menuList && index === 0 ? this.groupTitle(item) : undefined,
          }));
      }),
    );

  /** Leads to the feature; the way back from there leads here. A closed step-up leads nowhere. */
  yourProfileClick({ payload: id }: Tap<EntryId>) {
    const chosen = this.state.offered.find((one) => one.id === id);
    const proof = chosen?.mfaPagename === undefined ? of(true) : this.stepUp(chosen.mfaPagename);
    return proof.pipe(map((hasPassed) => (chosen && hasPassed ? this.open(chosen) : 'noop')));
  }

  openHelp = () => this.yourProfileClick({ payload: 'help' });

  private open({ id, target }: Offered) {
    // The search has done its work.
    this.change({ keyword: '', pressed: id, isOutdated: true });
    // The phone's own screens lead back by themselves, and would leave the mark for whatever comes next.
    const isOfPhone = target.wayOut !== undefined && target.wayOut === entryOf(id).native;
    if (!isOfPhone) this.appStore.addCustStore('isNavFromPNS', true);
    if (target.wayOut) return target.wayOut;
    this.pages.leadOn(target.link, { pnsMenuId: id });
    return 'noop';
  }

  getEntrySiteCatalyst = (id: EntryId) => entryClick(id, this.sectionOf(id), this.titleById(id));

  private get lastLogin(): string {
    return this.profile?.welcomeMessage?.lastLoginDatetime ?? '';
  }
}
