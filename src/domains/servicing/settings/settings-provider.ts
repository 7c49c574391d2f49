import { map, type Observable } from 'rxjs';
import { holdsWords } from '#base/text';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type EntryId, entryOf } from './entries';
import type { MenuItem } from './menu';
import type { Offered, OfferedMenu } from './offered-menu';
import { entryText, groupText, text } from './texts';

declare module '#lumora/stores/values' {
  interface SharedValues {
    profileSettings: Settings;
  }
}

export interface Settings extends OfferedMenu {
  /** What is searched for. */
  readonly keyword: string;
  /** The customer has been elsewhere since, and may have changed what he is offered. */
  readonly isOutdated?: boolean;
  /** The section that shows, by its id. */
  readonly section?: string;
  readonly selectedFavs: readonly string[];
  /** What is ticked in the picker, until it is saved. */
  readonly picks: readonly string[];
  /** Sections that show all that they hold, and the entry that was opened last: of the layout for wide screens. */
  readonly unfolded: readonly string[];
  readonly pressed?: EntryId;
}

const empty: Settings = {
  sections: [],
  offered: [],
  quickAccess: [],
  keyword: '',
  selectedFavs: [],
  picks: [],
  unfolded: [],
};

/**
 * What the settings show stands in the store until the sign-off, and not in a road: a feature that they lead to ends
 * all roads, and the way back from it leads here.
 */
export abstract class SettingsProvider extends LumoraProviderBase {
  protected readonly text = this.texts(text);
  protected readonly words = this.texts(entryText);
  private readonly subMenus = this.texts(groupText);

  protected get state(): Settings {
    return this.getValue('profileSettings') ?? empty;
  }

  protected change(change: Partial<Settings>): void {
    this.setValue('profileSettings', { ...this.state, ...change });
  }

  protected live<View>(view: (state: Settings) => View): Observable<View> {
    return this.getSubject('profileSettings').pipe(map((state = empty) => view(state)));
  }

  /** Nothing is found for nothing. */
  protected found({ keyword, offered }: Settings): readonly Offered[] {
    if (!keyword.trim()) return [];
    return offered.filter((one) => {
      const words = [this.titleOf(one), this.textAt(one.descTextKey), this.words[one.id].tagId];
      return holdsWords(words.join(' '), keyword);
    });
  }

  protected sectionOf(id: EntryId): string {
    return this.state.offered.find((one) => one.id === id)?.section ?? '';
  }

  /** By a key that the menu names. */
  private textAt(key = ''): string | undefined {
    const all: Readonly<Partial<Record<string, string>>> = this.text;
    return all[key];
  }

  protected titleOf({ id, titleTextKey }: Pick<Offered, 'id' | 'titleTextKey'>): string {
    return this.textAt(titleTextKey) ?? this.words[id].title;
  }

  /** Of what groups entries. */
  protected groupTitle({ id, titleTextKey }: MenuItem): string {
    const named = Object.values(this.subMenus).find(({ titleId }) => titleId === id);
    return this.textAt(titleTextKey) ?? named?.lbl_title ?? '';
  }

  protected sectionTitle(id: string, { sections }: Settings): string {
    const section = sections.find((one) => one.id === id);
    return section ? this.groupTitle(section) : '';
  }

  protected titleById(id: EntryId): string {
    return this.titleOf(this.state.offered.find((one) => one.id === id) ?? { id });
  }

  protected row = (one: Offered) => ({
    title: this.titleOf(one),
    note: this.textAt(one.descTextKey),
    imageIcon: entryOf(one.id).icon,
    payload: one.id,
  });

  /** In the order of the ids. What the customer is not offered is left out. */
  protected shortcuts = (ids: readonly string[], { offered }: Settings) =>
    ids.flatMap((id) =>
      offered
        .filter((one) => one.id === id)
        .map((one) => ({ label: this.titleOf(one), iconName: entryOf(one.id).icon, payload: one.id })),
    );

  /** While the customer searches, the results have the page. */
  protected shelf(ids: readonly string[], state: Settings) {
    const itemsData = this.shortcuts(ids, state);
    return itemsData.length > 0 && !state.keyword.trim() ? [{ itemsData }] : [];
  }
}
