/*
 * Keeps the state behind the needs pages: what the bank offers, what it has saved, what the
 * customer has chosen and the draft of an open sheet. getProfile fills it and has to come first. A
 * sheet copies a choice into the draft and, on confirmation, back again; a successful save then
 * makes the choices the saved ones. Whether something is unsaved is worked out by comparing the
 * two, not kept as a flag. The tags take their words from the same state.
 */
import { inject } from '@angular/core';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { FeatureLinks } from '#business/feature-links';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type PickerOption, refused } from '#lumora/providers/views';
import { talk } from '../shared/talk';
import { codesOf, type NeedOption, type NeedsProfile, NeedsProfiles, toggled } from './needs';
import { iconTapped, inDiscovery, inHongKong, inSettings, type TagName } from './tags';
import { failureText, sheetText, text } from './texts';

/** In the codes of the bank. */
interface Choices {
  /**
   * A list, though the sheet allows one code only, so it can be drafted and named in the same way
   * as the needs.
   */
  readonly marital: readonly string[];
  readonly needs: readonly string[];
  readonly benefitPeriod?: string;
  readonly paymentPeriod?: string;
}

type Period = 'benefitPeriod' | 'paymentPeriod';

/**
 * The choices in force lie at the top level, beside the bank's own in saved. Both have the shape
 * of Choices, which lets isChanged compare them.
 */
interface Road extends Choices {
  readonly isFromSettings?: boolean;
  readonly options?: NeedsProfile;
  /** At the bank. */
  readonly saved?: Choices;
  /** Ticked in the sheet that is open. It counts once the customer confirms it. */
  readonly picked: readonly string[];
  /** He speaks with somebody before he saves what he has chosen. */
  readonly isAside?: true;
  readonly isDone?: true;
}

/** What the customer wants to be protected from. */
export class ProtectionNeedsFdm extends LumoraProviderBase {
  private readonly profiles = inject(NeedsProfiles);
  private readonly features = inject(FeatureLinks);
  private readonly text = this.texts(text);
  private readonly sheetText = this.texts(sheetText);
  private readonly failureText = this.texts(failureText);
  private readonly road = this.pageRoad((): Road => ({ marital: [], needs: [], picked: [] }));

  /**
   * Choices that are not saved survive a new entry only if the customer went aside to talk. Say
   * the bank has LIFE, and he added HOME before he asked for a call: on his return saved is LIFE
   * again, LIFE and HOME are still chosen, and the profile still counts as changed.
   */
  getProfile({ params }: Entry) {
    // Who tries again is still on the way on which he has come.
    const before = this.road.state;
    const { isFromSettings, isDone, isAside, marital, needs, benefitPeriod, paymentPeriod } = before;
    // Has to be worked out before begin, since isChanged reads the state that begin sets.
    const unsaved = isAside && this.isChanged && { marital, needs, benefitPeriod, paymentPeriod };
    // The start link carries no pnsMenuId, so a retry relies on the earlier flag. After a finished
    // save that flag no longer counts.
    this.road.begin({ isFromSettings: 'pnsMenuId' in params || (isFromSettings && !isDone) });
    return this.load(this.profiles.getProfile(), {
      ok: (options) => {
        // Holds what the bank marks as selected. A period takes the first such code, and is
        // undefined if there is none or the bank doesn't ask.
        const saved = {
          marital: codesOf([...options.maritalStatus, ...options.maritalStatusNotDisclose]),
          needs: codesOf([...options.insurance, ...options.insuranceNotDisclose]),
          benefitPeriod: codesOf(options.benefitPeriod ?? [])[0],
          paymentPeriod: codesOf(options.paymentPeriod ?? [])[0],
        };
        this.road.set({ options, saved, ...(unsaved || saved) });
        return 'found' as const;
      },
      // Setting the old state brings isAside back as well, by which the next try knows that the
      // choices are to be kept.
      failed: () => {
        // His next try finds them.
        if (unsaved) this.road.set(before);
        return 'error' as const;
      },
    });
  }

  isOpen = () => this.road.has('options');
  /** Nothing where the bank doesn't ask for it. */
  maritalTile = () =>
    this.road.live(() => (this.asksForMarital ? { chosen: this.maritalString } : undefined));
  needsTile = () => this.road.live(() => ({ chosen: this.needsString }));

  /**
   * Has to run before the sheet opens: both sheets share one draft, which could still hold the
   * codes of the other.
   */
  beginMarital(): void {
    this.road.set({ picked: this.road.state.marital });
  }

  maritalOptions = () => this.pickerOf(({ maritalStatus }) => maritalStatus, 'maritalStatusNotDisclose');

  /**
   * Replaces the draft instead of adding to it, so there is one marital status at most.
   */
  editMaritalStatus({ payload: code }: Tap<string>): void {
    this.road.set({ picked: [code] });
  }

  getMaritalUpdateValue(): void {
    this.road.set({ marital: this.road.state.picked });
  }

  beginNeeds(): void {
    this.road.set({ picked: this.road.state.needs });
  }

  needsOptions = () => this.pickerOf(({ insurance }) => insurance, 'insuranceNotDisclose');

  /**
   * The options are needed to tell which codes stand alone. With LIFE and HOME ticked, a tap on a
   * code from insuranceNotDisclose leaves just that code.
   */
  editNeeds({ payload: code }: Tap<string>): void {
    this.road.set({ picked: toggled(this.road.state.picked, code, this.road.need('options')) });
  }

  getUpdateInsuanceValue(): void {
    this.road.set({ needs: this.road.state.picked });
  }

  benefitPeriodTile = () => this.periodTile('benefitPeriod');
  benefitPeriodOptions = () => this.periodOptions('benefitPeriod');

  chooseBenefitPeriod({ payload: benefitPeriod }: Tap<string>): void {
    this.road.set({ benefitPeriod });
  }

  paymentPeriodTile = () => this.periodTile('paymentPeriod');
  paymentPeriodOptions = () => this.periodOptions('paymentPeriod');

  choosePaymentPeriod({ payload: paymentPeriod }: Tap<string>): void {
    this.road.set({ paymentPeriod });
  }

  hasPicked = () => this.road.live(({ picked }) => picked.length > 0);

  /**
   * Asks for a marital status only where the bank lists any, for at least one need, and for a
   * difference from what is saved. An unchanged profile is therefore not sent again.
   */
  canSave = () =>
    this.road.live(
      ({ marital, needs }) =>
        (marital.length > 0 || !this.asksForMarital) && needs.length > 0 && this.isChanged,
    );

  save() {
    const { marital, needs, benefitPeriod, paymentPeriod } = this.road.state;
    // Empty where the bank lists no marital status, the one case in which canSave lets an empty
    // list through.
    const [maritalCode = ''] = marital;
    const profile = { apiCodes: needs, maritalCode, benefitPeriod, paymentPeriod };
    // From now on, what the bank has counts.
    this.road.set({ isAside: undefined });
    return this.send(this.profiles.getUpdateFNASg(profile), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // Takes the values read before the call, not the state at the time of the answer, so saved
        // is exactly what was sent.
        this.road.set({ saved: { marital, needs, benefitPeriod, paymentPeriod }, isDone: true });
        return 'saved' as const;
      },
      failed: (why) => refused(why, this.text),
    });
  }

  /** Somebody calls him. */
  getInTouch(): Promise<void> {
    // Set before the other feature opens, so getProfile finds it when the customer returns.
    this.road.set({ isAside: true });
    return this.features.open(talk, { contentId: 'INSURANCE' });
  }

  /**
   * Goes by the saved needs alone; a saved marital status without any need is not enough.
   */
  isKnown = () => this.road.live(({ saved }) => (saved?.needs.length ?? 0) > 0);
  isDone = () => this.road.has('isDone');

  /**
   * The two names are the ways out that the pages offer. Before a profile has loaded nothing
   * counts as changed, so the customer leaves without being asked.
   */
  leaveProfile = () => (this.isChanged ? 'unsaved' : 'saved');

  /**
   * The tags are methods, not fixed values, so each takes its words from the state at the moment
   * it is called.
   */
  tagProfile = () => this.tag('viewProfile');
  tagMarital = () => this.tag('viewMarital');
  tagNeeds = () => this.tag('viewNeeds');
  tagLeaving = () => this.tag('viewLeaving');
  tagSaved = () => this.tag('viewSaved');
  tagOpenMarital = () => this.tag('openMarital');
  tagOpenNeeds = () => this.tag('openNeeds');
  tagMaritalDone = () => this.tag('maritalDone');
  tagMaritalCancel = () => this.tag('maritalCancel');
  tagNeedsDone = () => this.tag('needsDone');
  tagNeedsCancel = () => this.tag('needsCancel');
  tagSave = () => this.tag('save');
  tagBack = () => this.tag('goBack');
  tagClose = () => this.tag('close');
  tagCancel = () => this.tag('cancel');
  tagEdit = () => this.tag('edit');
  tagExit = () => this.tag('exit');
  tagRetry = () => this.tag('retry');
  tagOkay = () => this.tag('okay');
  tagExplore = () => this.tag('explore');
  /**
   * Depends on the label of the tapped icon alone, not on the country or the way in.
   */
  getDiscoveryFNAIconsSiteCatalyst = ({ label }: { readonly label: string }) => iconTapped(label);

  private tag(name: TagName) {
    const { isFromSettings, saved } = this.road.state;
    const words = {
      ...this.sheetText,
      ...this.failureText,
      maritalString: this.maritalString,
      needsString: this.needsString,
      firstNeed: this.needNames[0] ?? '',
      isKnown: (saved?.needs.length ?? 0) > 0,
    };
    // Checked first, because Hong Kong has a single set of tags whichever way the customer came.
    // Elsewhere the set depends on whether he came from the settings.
    if (this.commonService.countryCode === 'HK') return inHongKong(words)[name];
    return (isFromSettings ? inSettings(words) : inDiscovery(words))[name];
  }

  /**
   * The needs are sorted on both sides, so the order of taps doesn't matter: with LIFE and HOME
   * saved, unticking LIFE and ticking it again gives HOME, LIFE, which is no change. toSorted
   * copies, so the state keeps its own order. Without a saved profile the answer is false.
   */
  private get isChanged(): boolean {
    const { saved, ...chosen } = this.road.state;
    const sorted = ({ marital, needs, benefitPeriod, paymentPeriod }: Choices) => [
      marital,
      needs.toSorted(),
      benefitPeriod,
      paymentPeriod,
    ];
    return saved !== undefined && !isSame(sorted(saved), sorted(chosen));
  }

  private get maritalStatuses(): readonly NeedOption[] {
    const { options } = this.road.state;
    return [...(options?.maritalStatus ?? []), ...(options?.maritalStatusNotDisclose ?? [])];
  }

  /**
   * An undisclosed option counts as well, so the question is dropped only where both lists are
   * empty.
   */
  private get asksForMarital(): boolean {
    return this.maritalStatuses.length > 0;
  }

  private get maritalString(): string {
    return namesOf(this.maritalStatuses, this.road.state.marital).join();
  }

  /**
   * One need gives just its name. With three, first is the first name and count is 2, the number
   * of the others.
   */
  private get needsString(): string {
    const [first = '', ...more] = this.needNames;
    return more.length > 0 ? fillIn(this.text.Txt_Several, { first, count: more.length }) : first;
  }

  private get needNames(): readonly string[] {
    const { options, needs } = this.road.state;
    return namesOf([...(options?.insurance ?? []), ...(options?.insuranceNotDisclose ?? [])], needs);
  }

  /** Nothing where the bank doesn't ask for it. */
  private periodTile(period: Period) {
    // A period that the bank doesn't list gives no tile. One that is listed but not chosen still
    // gives a tile, with no name in it.
    return this.road.live(({ options, [period]: chosen = '' }) => {
      const listed = options?.[period];
      return listed && { chosen: namesOf(listed, [chosen]).join() };
    });
  }

  private periodOptions(period: Period) {
    const { options, [period]: chosen } = this.road.state;
    return options?.[period]?.map(({ value, apiCode }) => ({
      title: value,
      isChosen: apiCode === chosen,
      payload: apiCode,
    }));
  }

  /**
   * The undisclosed options follow the ordinary ones. A marital status is marked as chosen, being
   * the only one, and a need as ticked, being one of several. Both marks go by the draft, not by
   * the choice in force. Without loaded options the list is empty.
   */
  private pickerOf(
    listed: (options: NeedsProfile) => readonly NeedOption[],
    notDisclosed: 'insuranceNotDisclose' | 'maritalStatusNotDisclose',
  ) {
    return this.road.live(({ options, picked }): (PickerOption & Tap<string>)[] =>
      (options ? [...listed(options), ...options[notDisclosed]] : []).map(({ value, apiCode }) => ({
        title: value,
        [notDisclosed === 'maritalStatusNotDisclose' ? 'isChosen' : 'isTicked']: picked.includes(apiCode),
        payload: apiCode,
      })),
    );
  }
}

/**
 * The names follow the order of the options, not of the codes: HOME and LIFE chosen from a list
 * that starts with LIFE give the name of LIFE first. A code that no option has is left out.
 */
const namesOf = (options: readonly NeedOption[], codes: readonly string[]): readonly string[] =>
  options.filter(({ apiCode }) => codes.includes(apiCode)).map(({ value }) => value);
