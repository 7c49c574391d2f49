/*
 * Lays out the settings for wide screens as one block per section, with its rows and a button that
 * unfolds it. The section ids given out first come back as `groupLayoutId`, by which rows and
 * button find their entries. Both depend on the `unfolded` list in the shared state, which a tap
 * on the button changes.
 */
import { fillIn } from '#base/text';
import type { Tap, ViewRequest } from '#lumora/providers/calls';
import type { EntryId } from './entries';
import { type Settings, SettingsProvider } from './settings-provider';
import { desktopEntryClick, desktopSearch } from './tags';

/** How many entries a section shows until it is unfolded. */
const optionCount = 5;

/** The settings as blocks, for wide screens. */
export class ProfileAndSettingsMenuKESLFdm extends SettingsProvider {
  /** While the customer searches, the results have the page. */
  processSectionData = () =>
    this.live(({ sections, keyword }) =>
      keyword.trim() ? [] : sections.map(({ id }) => ({ id, layout: 'section' as const })),
    );

  /**
   * Of seven entries a folded section shows five; unfolded, the slice has no end and gives all
   * seven. Only the first row carries the section title, so a section without entries shows none.
   */
  rows = ({ $metadata$: { groupLayoutId: section = '' } }: ViewRequest) =>
    this.live((state) =>
      this.entriesOf(section, state)
        .slice(0, state.unfolded.includes(section) ? undefined : optionCount)
        .map((one, index) => ({
          ...this.row(one),
          sectionTitle: index === 0 ? this.sectionTitle(section, state) : undefined,
          isHighlight: one.id === state.pressed,
        })),
    );

  /**
   * Five entries need no button, six do. The count in its words is that of all entries, not of the
   * hidden ones, and the button stays after unfolding so the section can be folded again.
   */
  more = ({ $metadata$: { groupLayoutId: section = '' } }: ViewRequest) =>
    this.live((state) => {
      const count = this.entriesOf(section, state).length;
      const isUnfolded = state.unfolded.includes(section);
      const title = isUnfolded ? this.text.Btn_ReadLess : fillIn(this.text.Btn_ReadMore, { count });
      return count > optionCount ? [{ title, payload: section }] : [];
    });

  unfold({ payload: section }: Tap<string>): void {
    const { unfolded } = this.state;
    const others = unfolded.filter((one) => one !== section);
    // A shorter list means the section was unfolded, so it folds; otherwise it is added.
    this.change({ unfolded: others.length < unfolded.length ? others : [...unfolded, section] });
  }

  getProfileSearchSectionCTASitecatalyst = (id: EntryId) => {
    const { sectionId, labelContent } = this.state.offered.find((one) => one.id === id) ?? {};
    return desktopEntryClick(sectionId ?? this.sectionOf(id), labelContent ?? this.titleById(id));
  };

  getProfileSearchResultSectionSitecatalyst = () => desktopSearch(this.found(this.state).length > 0);

  private entriesOf(section: string, { offered }: Settings) {
    return offered.filter((one) => one.section === section);
  }
}
