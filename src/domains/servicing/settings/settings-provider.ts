import { map, type Observable } from 'rxjs';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { entryOf } from './entries';
import type { Offered, OfferedMenu } from './offered-menu';
import { entryText } from './texts';

declare module '#lumora/stores/values' {
  interface SharedValues {
    profileSettings: Settings;
  }
}

export interface Settings extends OfferedMenu {
  /** What is searched for. */
  readonly keyword: string;
  /** The section that shows, by its id. */
  readonly section?: string;
  readonly selectedFavs: readonly string[];
  /** What is ticked in the picker, until it is saved. */
  readonly picks: readonly string[];
}

const empty: Settings = {
  sections: [],
  offered: [],
  quickAccess: [],
  keyword: '',
  selectedFavs: [],
  picks: [],
};

/**
 * What the settings show stands in the store until the sign-off, and not in a flow: a feature that they lead to ends
 * all flows, and the way back from it leads here.
 */
export abstract class SettingsProvider extends LumoraProviderBase {
  protected readonly words = this.texts(entryText);

  protected get state(): Settings {
    return this.getValue('profileSettings') ?? empty;
  }

  protected change(change: Partial<Settings>): void {
    this.setValue('profileSettings', { ...this.state, ...change });
  }

  protected live<View>(view: (state: Settings) => View): Observable<View> {
    return this.getSubject('profileSettings').pipe(map((state = empty) => view(state)));
  }

  protected row = ({ id }: Offered) => ({
    title: this.words[id].title,
    imageIcon: entryOf(id).icon,
    payload: id,
  });

  /** In the order of the ids. What the customer is not offered is left out. */
  protected shortcuts = (ids: readonly string[], { offered }: Settings) =>
    ids.flatMap((id) =>
      offered
        .filter((one) => one.id === id)
        .map((one) => ({ label: this.words[one.id].title, iconName: entryOf(one.id).icon, payload: one.id })),
    );
}
