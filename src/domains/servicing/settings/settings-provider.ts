import { map, type Observable } from 'rxjs';
import { holdsWords } from '#base/text';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type EntryId, entryOf } from './entries';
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
 * What the settings show stands in the store until the sign-off, and not in a flow: a feature that they lead to ends
 * all flows, and the way back from it leads here.
 */
export abstract class SettingsProvider extends LumoraProviderBase {
  protected readonly text = this.texts(text);
  protected readonly words = this.texts(entryText);
  protected readonly groups: Readonly<Record<string, string>> = this.texts(groupText);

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
      const { title, tagId } = this.wordsOf(one);
      return holdsWords(`${title} ${tagId}`, keyword);
    });
  }

  protected sectionOf(id: EntryId): string {
    return this.state.offered.find((one) => one.id === id)?.section ?? '';
  }

  protected wordsOf({ id, titleTextKey = id }: Offered) {
    const all: Readonly<Partial<Record<string, (typeof this.words)[EntryId]>>> = this.words;
    return all[titleTextKey] ?? this.words[id];
  }

  protected row = (one: Offered) => ({
    title: this.wordsOf(one).title,
    imageIcon: entryOf(one.id).icon,
    payload: one.id,
  });

  /** In the order of the ids. What the customer is not offered is left out. */
  protected shortcuts = (ids: readonly string[], { offered }: Settings) =>
    ids.flatMap((id) =>
      offered
        .filter((one) => one.id === id)
        .map((one) => ({ label: this.wordsOf(one).title, iconName: entryOf(one.id).icon, payload: one.id })),
    );

  /** Shortcuts under their heading. While the customer searches, the results have the page. */
  protected shelf(sectionTitle: string, ids: readonly string[], state: Settings) {
    const itemsData = this.shortcuts(ids, state);
    return itemsData.length > 0 && !state.keyword.trim() ? [{ sectionTitle, itemsData }] : [];
  }
}
