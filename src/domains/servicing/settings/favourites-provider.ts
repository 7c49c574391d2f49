/*
 * Shows the customer's favourites and runs the sheet in which they are picked. Picking works on
 * `picks`, a draft that starts from the saved favourites, so these stay as they are until the
 * draft is saved to the state and the device.
 */
import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import { StorageService } from '#core/device/storage-service';
import type { Tap } from '#lumora/providers/calls';
import type { EntryId } from './entries';
import { maxSelections, storeFavourites } from './favourites';
import { SettingsProvider } from './settings-provider';
import { favouritesClick } from './tags';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isPS_CustomerFavs_Enabled: boolean;
  }
}

/** What the customer keeps at hand, and the sheet in which he picks it. */
export class SettingsFavouritesFdm extends SettingsProvider {
  private readonly storage = inject(StorageService);

  shown = () => this.live((state) => (this.isOn ? this.shelf(state.selectedFavs, state) : []));
  checkFavoriteSaved = () => this.live((state) => this.isOn && !state.keyword.trim() && this.hasSaved);
  canAdd = () => this.live((state) => this.isOn && !state.keyword.trim() && !this.hasSaved);

  beginPicking() {
    const { offered, selectedFavs } = this.state;
    if (offered.length === 0) return 'gone';
    // Saved ids that are no longer offered are dropped. They would count towards the maximum, yet
    // have no row in the list by which to take them out.
    this.change({ picks: selectedFavs.filter((id) => offered.some((one) => one.id === id)) });
    return 'picking';
  }

  /** The count stays in sight while he looks through the list. */
  getFavsHeader = () =>
    this.live(({ picks: { length: count } }) => {
      const words = this.text.Txt_PnS_AddFavs_SubHeading;
      // Texts without a placeholder get the count in front: with three picks, ' selected' becomes
      // '3 selected'.
      return {
        titleText: this.text.Hdr_AddFavs,
        subTitleText: words.includes('{count}') ? fillIn(words, { count }) : `${count}${words}`,
      };
    });

  options = () =>
    this.live(({ offered, picks }) =>
      offered.map((one) => {
        const isChosen = picks.includes(one.id);
        // At eight picks the other rows are disabled, but chosen ones stay active so that one can
        // be given up for another.
        const isDisabled = !isChosen && picks.length >= maxSelections;
        return { title: this.titleOf(one), isChosen, isDisabled, payload: one.id };
      }),
    );

  pick({ payload: id }: Tap<EntryId>): void {
    const { picks } = this.state;
    this.change({ picks: picks.includes(id) ? picks.filter((one) => one !== id) : [...picks, id] });
  }

  /**
   * Order counts: taking out the first of two picks and adding it again puts it last, which is a
   * change.
   */
  isChanged = () => this.live(({ picks, selectedFavs }) => picks.join() !== selectedFavs.join());

  saveSelectedFavs(): void {
    const { picks: selectedFavs } = this.state;
    this.change({ selectedFavs });
    // An empty selection clears the record on the device.
    storeFavourites(this.storage, this.profile?.activeUserId, selectedFavs);
  }

  addFavoritesSiteCat = () => favouritesClick(this.hasSaved ? 'Manage' : 'Add Feature');

  private get isOn(): boolean {
    return this.rule('isPS_CustomerFavs_Enabled') === true;
  }

  private get hasSaved(): boolean {
    return this.shortcuts(this.state.selectedFavs, this.state).length > 0;
  }
}
