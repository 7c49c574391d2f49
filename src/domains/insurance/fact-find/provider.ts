/*
 * Keeps the whole fact-find in one state, the road, and turns it into what the pages show.
 * Retrieval fills it: `known` waits to be looked at, `facts` are confirmed and get submitted. A
 * section is worked on as a copy in `edited`, one of its entries in `entry`, and confirming writes
 * the copy into `facts`. `goOn` then asks the next open section or goes to the summary. The entry
 * point has to run first, as there are no sections before it.
 */
import { inject } from '@angular/core';
import { of } from 'rxjs';
import { showDay } from '#base/days';
import { isSame } from '#base/same';
import { fillIn, noValue } from '#base/text';
import { lookUp } from '#base/words';
import {
  type ChatQuestion,
  conversationOf,
  filledIn,
  formValidation,
  given,
  linesOf,
  withReport,
} from '#business/questions';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, type Line, refused } from '#lumora/providers/views';
import type { StepReport } from '#lumora/widgets/wizard/reports';
import { chosen } from '#lumora/widgets/wizard/step';
import {
  type EntryList,
  type FactFind,
  type Facts,
  gapIn,
  hasList,
  isThrough,
  nameOf,
  noFacts,
  type Section,
  unaskedIn,
} from './facts';
import { bodyOf, factsIn, FactFinds } from './record';
import { sectionsOf } from './sections';
import * as tags from './tags';
import { text } from './texts';

/** A section as the customer has it before him. What he has confirmed is among the facts. */
interface Edited extends Pick<Facts, 'entries'> {
  /**
   * Has to be the very object from the road's `sections`, since `goBack` finds the section before
   * it by identity.
   */
  readonly section: Section;
  /**
   * The section's questions with his answers filled in. `section.fields` stays as it was built,
   * and each new visit starts from there.
   */
  readonly fields: readonly ChatQuestion[];
}

/** One that he adds stands behind the last. */
interface EditedEntry {
  readonly place: number;
  readonly fields: readonly ChatQuestion[];
}

interface Road extends Pick<FactFind, 'facts' | 'sections'> {
  /** What the bank has put together by itself. It counts once he has seen it. */
  readonly known: FactFind['facts'];
  /** The bank had all of it from him when he came. */
  readonly isOnRecord?: true;
  readonly confirmedOn?: FactFind['confirmedOn'];
  readonly edited?: Edited;
  readonly entry?: EditedEntry;
  /** The place of the one that he looks at. */
  readonly shown?: number;
  /**
   * The question as it stood when the list was opened. `choose` takes only its `fieldId` and
   * changes the field of that name.
   */
  readonly searched?: ChatQuestion;
  /** He has come to the summary. From there he changes one section at a time. */
  readonly isSummedUp?: true;
  /** He has opened the summary. */
  readonly isExpanded?: boolean;
  readonly hasAgreed?: true;
  /** Since he has confirmed it. */
  readonly isChanged?: true;
  /** Whether the bank has what he has submitted. */
  readonly isInDoubt?: true;
  /**
   * An earlier submit ended without a known outcome, and the record read since then differs from
   * his answers.
   */
  readonly isUnheard?: true;
  readonly isSaved?: true;
}

/** The questions on which an analysis of insurance needs rests: one mechanism for all sections, as the bank puts them. */
export class InsuranceFactFindFdm extends LumoraProviderBase {
  private readonly finds = inject(FactFinds);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((): Road => ({ sections: [], facts: {}, known: {} }));

  getFactfindDynamicEntryPoint() {
    return this.load(this.finds.getFactfindRetriveApi(), {
      ok: (told) => {
        const sections = sectionsOf(told, {
          texts: this.text,
          currency: this.appUtils.getLocalCurrency(),
          rules: this.lumoraRules.factFindLumoraRule,
        });
        const known = factsIn(told, sections);
        const { confirmedOn } = told;
        // Read before `begin` lays down a new state, because answers whose submit ended in doubt
        // have to outlast the reload.
        const { facts, isInDoubt } = this.road.state;
        // Both sides are compared as the body that would be sent. Amounts are written in one way
        // there, so '5250.50' and '5250.5' don't count as a difference.
        const isUnheard = isInDoubt && !isSame(bodyOf(facts), bodyOf(known));
        // Where the bank has all of it, he looks at it once more, also where it doesn't say since when.
        const isOnRecord =
          Boolean(confirmedOn) || sections.every((section) => isThrough(section, known[section.name]));
        // Section names pose as questions here, so that `unaskedIn` keeps what belongs to no
        // section: the 'unasked' answers, and policies when no such section is asked. These go
        // straight into `facts` and so back to the bank, while the rest waits in `known` until he
        // confirms it.
        const asked = sections.map(({ name: fieldId }) => ({ fieldId }));
        this.road.begin(
          isOnRecord
            ? { sections, facts: known, isOnRecord, confirmedOn, isSummedUp: true }
            : { sections, known, facts: unaskedIn(asked, known) },
        );
        // Five minutes of answers are not to be given twice.
        if (isUnheard) this.road.set({ facts, isSummedUp: true, isChanged: true, isUnheard });
        return isOnRecord || isUnheard ? 'known' : 'new';
      },
      failed: () => 'error' as const,
    });
  }

  begin = () => this.goOn();
  isChanged = () => this.road.has('isChanged');
  leaveFacts = () => (this.road.state.isChanged ? 'unsaved' : 'unchanged');

  // The questions of a section, or of one of its entries

  isAsking = () => this.road.has('edited');

  /**
   * The step counts from one: the second section has index 1 and is shown as step 2.
   */
  questionsHeader = () =>
    this.road.live(({ sections, edited, isSummedUp }) => ({
      titleText: edited?.section.title ?? '',
      // Later he changes one alone.
      subTitleText: isSummedUp
        ? undefined
        : fillIn(this.text.Txt_Step, {
            step: sections.findIndex(({ name }) => name === edited?.section.name) + 1,
            count: sections.length,
          }),
    }));

  tagQuestions = () => tags.sections[this.road.state.edited?.section.name ?? ''];

  conversation = () =>
    this.road.live(({ entry }) =>
      conversationOf(this.fields, entry ? this.text.Btn_Entry : this.text.Btn_Next),
    );

  applyAnswer({ payload: report }: Tap<StepReport>): void {
    this.setFields(withReport(this.fields, report));
  }

  /**
   * The checked fields are stored before the result is looked at, so that the page can show what
   * is wrong. An entry goes back into the list; a section's own questions lead on to its entries
   * or, where none are asked for, to its confirmation.
   */
  next() {
    const { fields, isFormValid } = formValidation(this.fields);
    this.setFields(fields);
    if (!isFormValid) return 'wrong';
    const { entry } = this.road.state;
    const { section, entries } = this.road.need('edited');
    if (entry) {
      // The old entry gives only what isn't asked, and the new answers come on top. An answer that
      // he has cleared is therefore gone, and doesn't return from the old entry. A new entry has
      // no old one and starts from an empty object.
      const answers = { ...unaskedIn(fields, entries[entry.place] ?? {}), ...given(fields, this.signs) };
      // With three entries and place 1, the result is entry 0, the new answers and entry 2. With
      // place 3 both ends fit as well: all three stay and the new one is appended.
      this.setEntries([...entries.slice(0, entry.place), answers, ...entries.slice(entry.place + 1)]);
      return 'lists';
    }
    if (!hasList(section, { answers: given(fields, this.signs) })) return this.confirmSection();
    // Where the list is optional he sees it even when it is empty. Otherwise the first entry is
    // asked for at once.
    return entries.length > 0 || section.list?.isOptional ? 'lists' : this.addEntry();
  }

  /** What he has changed from the summary is forgotten. On the first way through, it stays. */
  goBack() {
    const { entry, sections, facts, known, isSummedUp, isChanged } = this.road.state;
    const { section, entries } = this.road.need('edited');
    if (entry) {
      this.road.set({ entry: undefined });
      return entries.length > 0 ? 'lists' : 'asks';
    }
    // The copy in `edited` is left unwritten, and `ask` builds a new one from the facts when he
    // opens the section again.
    if (isSummedUp) return 'through';
    const { name } = section;
    // Measured against what he has confirmed, else what the bank knows, so that leafing back
    // through untouched answers doesn't count as a change.
    const isKept = isSame(this.editedFacts, facts[name] ?? known[name] ?? noFacts);
    // The answers are kept unchecked, even when some are missing. `open` finds such a section
    // again, so it can't slip through to the summary.
    this.road.set({
      facts: { ...facts, [name]: this.editedFacts },
      isChanged: isKept ? isChanged : true,
    });
    // For the first section the index is -1, which gives undefined, and he leaves the questions
    // with 'begun'.
    const before = sections[sections.indexOf(section) - 1];
    return before ? this.ask(before) : 'begun';
  }

  // A long list to choose from

  search({ payload: { fieldId } }: Tap<StepReport>): void {
    this.road.set({ searched: this.fields.find((field) => field.fieldId === fieldId) });
  }

  isSearching = () => this.road.has('searched');
  searchTitle = () => this.road.need('searched').title ?? '';

  /**
   * A question holds one value or a list of them; `flat` makes a list of both, so one test serves
   * single and multiple choice.
   */
  searchOptions = () =>
    this.road.live(({ searched }) =>
      searched?.options?.map(({ name = '', value }) => ({
        title: name,
        isChosen: [searched.value].flat().includes(value),
        payload: value,
      })),
    );

  choose({ payload: value }: Tap<string>): void {
    const { fieldId } = this.road.need('searched');
    this.setFields(
      this.fields.map((field) =>
        field.fieldId === fieldId ? { ...field, ...chosen(field, value), isInputGiven: 'true' } : field,
      ),
    );
  }

  // The people or policies that he names

  entryRows = () =>
    this.road.live(({ edited }) =>
      edited?.entries.map((answers, place) => ({
        ...this.entryLine(this.listOf(edited), answers),
        payload: place,
      })),
    );

  addButton = () => this.road.live(({ edited }) => edited?.section.list?.add ?? '');

  tagAdding = () => {
    const { name, list } = this.road.need('edited').section;
    return name === 'policies' ? tags.addPolicy(list?.add ?? '') : undefined;
  };

  /**
   * The place is one behind the last, and the list itself is untouched until `next` accepts the
   * answers. Going back before that leaves no empty entry behind.
   */
  addEntry() {
    return this.askEntry(this.road.need('edited').entries.length);
  }

  showEntry({ payload: shown }: Tap<number>): void {
    this.road.set({ shown });
  }

  hasShown = () => this.road.has('shown');
  entryName = () => nameOf(this.listOf(this.road.need('edited')), this.shownEntry);
  entryLines = () => linesOf(this.listOf(this.road.need('edited')).fields, this.shownEntry, this.signs);
  changeEntry = () => this.askEntry(this.road.need('shown'));
  isLast = () => this.road.need('edited').entries.length === 1;
  /**
   * The only entry stays as long as he says that there are some. If he answers the section's
   * question otherwise, `editedFacts` drops the entries.
   */
  canRemove = () => !this.isLast();

  removeEntry(): void {
    const { shown } = this.road.state;
    this.setEntries(this.road.need('edited').entries.filter((_, place) => place !== shown));
  }

  /**
   * Entries that the bank knows only in part are completed first: the first gap opens as a
   * question page. After each one he is back at the list and confirms again, until `gapIn` finds
   * none.
   */
  confirmSection() {
    const { facts } = this.road.state;
    const { section } = this.road.need('edited');
    const gap = gapIn(section, this.editedFacts.entries);
    if (gap >= 0) return this.askEntry(gap);
    const confirmed = { ...facts, [section.name]: this.editedFacts };
    // Who has only looked at his answers can still renew them.
    const isKept = isSame(bodyOf(confirmed), bodyOf(facts));
    // A real change takes back the agreement, since it was given to other answers. The facts have
    // to be stored before `goOn`, which reads them from the road.
    this.road.set({ facts: confirmed, ...(!isKept && { hasAgreed: undefined, isChanged: true }) });
    return this.goOn();
  }

  // The summary

  isThrough = () => this.road.has('isSummedUp');

  summaryText = () =>
    this.road.live(({ confirmedOn, isChanged, isUnheard }) => {
      // The order decides: an unheard submit goes before open questions, and the day of the last
      // confirmation is shown only while nothing has changed since.
      if (isUnheard) return this.text.Txt_Unheard;
      if (this.open) return this.text.Txt_Open;
      return confirmedOn && !isChanged
        ? fillIn(this.text.Txt_Renew, { day: showDay(confirmedOn) })
        : this.text.Txt_Summary;
    });

  getFactFindSummaryExpandDetails = () => {
    const { lbl_expandSummary, lbl_HideSummary } = this.text.factFindSummaryPageLabels;
    return this.road.live(({ isExpanded: expanded = false }) => [
      {
        title: expanded ? lbl_HideSummary : lbl_expandSummary,
        expanded,
        accordionBody_layoutName: 'lvq-pg-factfind-confirm-summaryexpand-100' as const,
      },
    ]);
  };

  toggleSummary(): void {
    this.road.set({ isExpanded: !this.road.state.isExpanded });
  }

  tagSummary = () => (this.road.state.isOnRecord ? tags.renewal : undefined);

  summarySections = () =>
    this.road.live(({ sections, facts }) =>
      sections.map((section) => {
        // Only confirmed facts are shown, not the copy in `edited`, so changes under way don't
        // appear in the summary.
        const { answers, entries } = facts[section.name] ?? noFacts;
        const { list } = section;
        return {
          ...this.asEntry(section),
          lines: [
            ...linesOf(section.fields, answers, this.signs),
            ...(list ? entries.map((entry) => this.entryLine(list, entry)) : []),
          ],
          ways: [{ title: this.text.Btn_Edit, imageIcon: 'c-edit', payload: section.name }],
        };
      }),
    );

  /** The market can word and lay out some of them by itself: as he has confirmed them, and while he changes them. */
  private asEntry({ name, title }: Section) {
    const labels = this.text.FactfindLandingLables;
    const known = {
      personal: ['lvq-pg-factfind-subseq-landing-personal-info-100', labels.lbl_PersonalInfoExpand],
      policies: ['lvq-pg-factfind-subseq-landing-existing-insurence-100', labels.lbl_ExistionInsurence],
      income: ['lvq-pg-factfind-subseq-landing-income-expanse-100', labels.lbl_IncomeExpenseExpand],
      needs: ['lvq-pg-factfind-subseq-landing-insurance-needs-100', labels.lbl_InsuranceNeedsExpand],
    } as const;
    const changed = {
      personal: ['lvq-pg-factfind-subseq-detail-personal-info-100', labels.lbl_PersonalInfoExpandDetail],
      policies: ['lvq-pg-factfind-subseq-detail-existing-policy-100', labels.lbl_ExistingPolicyExpandDetail],
      income: ['lvq-pg-factfind-subseq-detail-income-expense-100', labels.lbl_IncomeExpenseExpandDetail],
      needs: ['lvq-pg-factfind-subseq-detail-insurance-needs-100', labels.lbl_InsuranceNeedsExpandDetail],
    } as const;
    // A section without a layout of its own, such as 'dependants', falls back to the general page
    // and its own title. The layout names have to be among the pages registered in domain.ts.
    const [accordionBody_layoutName, ownTitle] = lookUp(this.road.state.isChanged ? changed : known, name, [
      'lvq-pg-factfind-section',
      title,
    ] as const);
    return { title: ownTitle, accordionBody_layoutName };
  }

  edit({ payload: name }: Tap<string>) {
    const section = this.road.state.sections.find((one) => one.name === name);
    return section && this.ask(section);
  }

  disclaimer = () =>
    this.road.live(({ hasAgreed = false }) => consentView(this.text.Txt_Disclaimer, hasAgreed));

  disclaimerCheckboxClickSubseqDetail({ payload: { checked } }: BoxTap): void {
    this.road.set({ hasAgreed: checked || undefined });
  }

  /** There is nothing to agree to while a question is open. */
  canAgree = () => this.road.live(() => !this.open);

  /**
   * While something is open the button leads to that question and needs no agreement. After that
   * it waits for the checkbox, and speaks of renewing only if the record was complete and is
   * unchanged.
   */
  submitButton = () =>
    this.road.live(({ isOnRecord, isChanged, hasAgreed = false }) =>
      this.open
        ? { text: this.text.Btn_Next, isEnabled: true }
        : {
            text: isOnRecord && !isChanged ? this.text.Btn_Renew : this.text.Btn_Submit,
            isEnabled: hasAgreed,
          },
    );

  submit() {
    // `of` wraps the word so that both branches give an observable, as `send` does.
    if (this.open) return of(this.ask(this.open));
    return this.send(this.finds.submit(this.road.state.facts), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        this.road.set({ isSaved: true });
        return 'saved' as const;
      },
      failed: (why) => refused(why, this.text),
      unknown: () => {
        // Neither saved nor refused. The mark is looked at on the next retrieval, which compares
        // the record with these facts to learn whether they arrived.
        this.road.set({ isInDoubt: true });
        return 'unknown' as const;
      },
    });
  }

  isSaved = () => this.road.has('isSaved');

  private goOn() {
    // Looks from the first section on, not from the current one, so a gap in an earlier section is
    // asked before the summary is reached.
    if (this.open) return this.ask(this.open);
    this.road.set({ isSummedUp: true });
    return 'through' as const;
  }

  /** The first section that still lacks something: an answer may be missing on record, or no longer on offer. */
  private get open(): Section | undefined {
    const { sections, facts } = this.road.state;
    // Looks at `facts` alone. A section that stands only in `known` is judged as if nothing were
    // answered, however much the bank knows of it.
    return sections.find((section) => !isThrough(section, facts[section.name]));
  }

  private ask(section: Section) {
    const { facts, known } = this.road.state;
    // What he has confirmed goes before what the bank knows, so that a second visit shows his own
    // answers.
    const { answers, entries } = facts[section.name] ?? known[section.name] ?? noFacts;
    const fields = filledIn(section.fields, answers, this.signs);
    // Closing the entry matters: while one is open, `fields` gives its questions instead of the
    // section's.
    this.road.set({ edited: { section, fields, entries }, entry: undefined });
    return 'asks' as const;
  }

  private askEntry(place: number) {
    const edited = this.road.need('edited');
    // A place behind the last has no entry yet, and its questions come up blank.
    const fields = filledIn(this.listOf(edited).fields, edited.entries[place] ?? {}, this.signs);
    this.road.set({ entry: { place, fields } });
    return 'asks' as const;
  }

  private get fields(): readonly ChatQuestion[] {
    const { entry, edited } = this.road.state;
    // The open entry goes first. `setFields` makes the same choice, so answers are written to
    // where they were read from.
    return (entry ?? edited)?.fields ?? [];
  }

  private setFields(fields: readonly ChatQuestion[]): void {
    const { entry } = this.road.state;
    this.road.set(
      entry ? { entry: { ...entry, fields } } : { edited: { ...this.road.need('edited'), fields } },
    );
  }

  private setEntries(entries: Facts['entries']): void {
    // Storing the list also closes the open entry, so whoever calls this is back at the section.
    this.road.set({ edited: { ...this.road.need('edited'), entries }, entry: undefined });
  }

  private get editedFacts(): Facts {
    const { section, fields, entries } = this.road.need('edited');
    // Worked out from the current fields at each call. If he turns 'Y' into 'N', the entries count
    // as none, but they stay in `edited` until the section is written to the facts, so turning it
    // back before then brings them up again.
    const answers = given(fields, this.signs);
    // Entries that nobody is asked for stay as they are on record.
    return { answers, entries: section.list && !hasList(section, { answers }) ? [] : entries };
  }

  private get shownEntry() {
    return this.road.need('edited').entries[this.road.need('shown')] ?? {};
  }

  private listOf({ section: { list } }: Edited): EntryList {
    // A section without a list gets an empty one, so callers needn't check and find neither
    // questions nor a name.
    return list ?? { askedWhen: {}, add: '', fields: [], nameFields: [] };
  }

  /** Under its name, all that he has said of it. */
  private entryLine(list: EntryList, entry: Facts['answers']): Line {
    // The fields that make up the name are left out, as they already stand in the title.
    const others = list.fields.filter(({ fieldId }) => !list.nameFields.includes(fieldId));
    const said = linesOf(others, entry, this.signs).map(
      ({ title, value, note }) => `${title}: ${value ?? note ?? noValue}`,
    );
    return { title: nameOf(list, entry), note: said.join(' · ') };
  }

  private get signs() {
    return this.appUtils.format;
  }
}
