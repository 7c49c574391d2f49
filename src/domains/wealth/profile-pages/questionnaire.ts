/*
 * Leads an investor through the sections of the bank's questionnaire, sums his answers up and
 * sends them to be rated. All state lies in ProfileRoad: `edited` is the section on screen,
 * `drafts` what is filled in when a section opens, and `facts` what he has confirmed. Loading
 * fills these, `ask` opens a section, `next` validates and confirms it, and `goOn` looks for the
 * first gap in the facts until the summary is reached. His needs go another way: they stay in the
 * drafts and are sent by a call of their own. The strings that methods return, such as 'question'
 * or 'summary', name the outcome by which the pages choose where to go.
 */
import { inject } from '@angular/core';
import type Big from 'big.js';
import { withCurrency } from '#base/money';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import {
  type Answers,
  type ChatQuestion,
  conversationOf,
  filledIn,
  formValidation,
  given,
  linesOf,
  withReport,
} from '#business/questions';
import type { SliderOption } from '#lumora/primitives/slider/option-slider';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, fieldView, type Line, refused } from '#lumora/providers/views';
import type { StepReport } from '#lumora/widgets/wizard/reports';
import { chosen, isAnswered } from '#lumora/widgets/wizard/step';
import { InvestorProfiles } from './profiles';
import type { Given, Section } from './records';
import { answersTo, hasAnswered } from './answered';
import { factsIn } from './facts';
import { ProfileRoad } from './road';
import { confirmToProceed, hasProfile, type IrpfnaRule, limitReached } from './rules';
import { codes, inWords, needsSection, none, sectionsOf } from './sections';
import * as tags from './tags';
import { chatText, headerText, needsText, text } from './texts';
import { amountsIn, isWrong, totalsOf, withoutZeros } from './worth';

/**
 * Merges the key into the interface for the type checker alone. The rule's value is read in
 * tagSection, where anything but true counts as off.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The analytics know the page on products by another name. */
    irpKneElaborateKneEnhancement: boolean;
  }
}

/**
 * Travels with an amount field as its kvPayload and comes back as the second argument of
 * enterAmount.
 */
interface InField {
  readonly fieldId: string;
}

/** Asks investors what the bank wants to know of them, for their risk profile or for what they know of products. */
export class IrpKneQuestionnaireFdm extends LumoraProviderBase {
  private readonly profiles = inject(InvestorProfiles);
  private readonly road = inject(ProfileRoad);
  private readonly text = this.texts(text);
  private readonly needsTexts = this.texts(needsText);
  private readonly chatText = this.texts(chatText);
  private readonly headers = this.texts(headerText);

  beginKnowledge(): void {
    this.road.begin({ flow: 'kne' });
  }

  /**
   * Who has gone back to the introduction finds the first question as he has left it, and from there goes on where he
   * was. Every way back from the questions ends at that one.
   */
  getIrpKneDynamicEntryPoint() {
    const { flow, relationship, questionnaire: begun, isSummedUp } = this.road.state;
    const [first] = this.road.sections;
    // The questionnaire is loaded once per road. Before the summary he restarts at the first
    // section with his drafts; after it, goOn takes him to the first gap or to the summary.
    if (begun) return first && !isSummedUp ? this.ask(first) : this.goOn();
    // Clears the message of an earlier attempt, which failureText would otherwise prefer to the
    // general one.
    this.road.set({ hindrance: undefined });
    // The relationship is named in the 'irp' flow alone; for knowledge the bank is asked without
    // it.
    return this.load(this.profiles.questionnaire(flow === 'irp' ? relationship?.relationshipId : undefined), {
      ok: (given) => this.begin(given),
      failed: (why) => refused(why, this.text),
    });
  }

  private begin(given: Given) {
    const { flow, inquiry } = this.road.state;
    // Checked before the questionnaire is stored. As `questionnaire` stays unset when a limit is
    // reached, the next entry loads afresh instead of going on with questions he may not answer.
    const limit = limitReached(given.profile);
    if (limit) {
      this.road.set({ hindrance: this.text.irpSubSq.irpSubSq_Lables[limit] });
      return 'INVEST_IRP_GENERICERROR' as const;
    }
    // What makes it an update differs by flow: an existing profile in the inquiry for 'irp', at
    // least one product marked as known for knowledge.
    const isUpdate =
      flow === 'irp'
        ? inquiry !== undefined && hasProfile(inquiry)
        : given.products.some(({ isKnown }) => isKnown);
    const currency = this.appUtils.getLocalCurrency();
    const sections = sectionsOf(given, { texts: this.text, currency, flow, isUpdate });
    const facts = factsIn(given, isUpdate);
    // Sections of which the bank has told nothing get no entry at all, and `ask` then starts them
    // from an empty set of answers.
    const drafts = Object.fromEntries(
      sections.flatMap(({ name, fields }): [string, Answers][] => {
        const answers = facts[name];
        return answers ? [[name, inWords(answers, fields)]] : [];
      }),
    );
    // On a first pass the bank's answers are drafts but not facts: they appear filled in, yet goOn
    // still stops at these sections until he confirms them. On an update they count as confirmed
    // from the start.
    this.road.set({
      given,
      drafts,
      questionnaire: { sections, known: drafts, isUpdate },
      facts: isUpdate ? drafts : {},
    });
    // An update opens with the summary even if sections have gaps; `chapters` marks these there.
    if (!isUpdate) return this.goOn();
    this.road.set({ isSummedUp: true });
    return 'summary' as const;
  }

  tagStart = () =>
    this.isDesktop
      ? tags.startOnDesktop(this.commonService.getCurrentLocale())
      : tags.started(this.road.state.flow);

  failureText = () => this.road.state.hindrance ?? this.text.GenericErrorContent.SubTitle;

  // One section

  isAsking = () => this.road.has('edited');

  /**
   * The step is the place in the list of sections, counted from one: the third of seven gives step
   * 3 and count 7. A section with a single question shows its chapter as title, since the question
   * itself stands on the page.
   */
  sectionHeader = () =>
    this.road.live(({ edited, isSummedUp }) => ({
      titleText:
        (edited && (this.isSingle(edited.section) ? edited.section.chapter : edited.section.title)) ?? '',
      // Later he changes one alone.
      subTitleText: isSummedUp
        ? undefined
        : fillIn(this.text.Txt_Step, {
            step: this.road.sections.findIndex(({ name }) => name === edited?.section.name) + 1,
            count: this.road.sections.length,
          }),
    }));

  tagSection = () => {
    const { flow, edited, questionnaire } = this.road.state;
    const { name = '' } = edited?.section ?? {};
    // The tag for the objective on desktop also carries the customer's type and ID, so this case
    // has to come before the general one.
    if (this.isDesktop && name === codes.objective)
      return tags.objectivesOnDesktop(this.commonService.customerType, this.profile?.customerID);
    const isElaborate = this.commonService.getFeatureRuleByKey('irpKneElaborateKneEnhancement') === true;
    return tags.sectionView(flow, name, { isUpdate: questionnaire?.isUpdate === true, isElaborate });
  };

  /** The next section may have a page of its own, which is still to come: nobody types it into this one. */
  conversation = () =>
    this.road.live(({ edited }) =>
      edited?.section.kind === 'chat' ? conversationOf(edited.fields, this.text.Btn_Next) : undefined,
    );

  /**
   * Changes the fields on screen and nothing else. Drafts and facts follow when he goes back or
   * confirms.
   */
  applyAnswer({ payload: report }: Tap<StepReport>): void {
    this.setFields(withReport(this.fields, report));
  }

  /** Of the answers only that on online trading is counted. */
  tagAnswer = ({ fieldId, fields }: StepReport) => {
    const { flow, questionnaire } = this.road.state;
    // Volume is tagged by the value just reported, needs by the names of the options chosen. Other
    // fields end in undefined, without a tag.
    if (fieldId === 'volume')
      return tags.volume(flow, String(fields['volume']?.value), questionnaire?.isUpdate === true);
    const { values = [], isInputGiven } = fields['needs'] ?? {};
    // Needs are tagged once isInputGiven is the string 'true'; a boolean would not match.
    if (fieldId !== 'needs' || isInputGiven !== 'true') return undefined;
    const question = this.road.need('edited').fields.find((field) => field.fieldId === fieldId);
    // Filters the options instead of mapping the values, so the names come in the order in which
    // the question lists them, not in the order of his choice.
    const chosen = question?.options?.filter(({ value }) => values.includes(value)) ?? [];
    return tags.needsChosen(chosen.map(({ name }) => name).join(), question?.buttonLabelName ?? '');
  };

  /**
   * A wrong value that isn't empty shows its error at once, an empty one after `next` has set
   * isValid to 'false'. Because isWrong is asked again at each reading, an old 'false' can't keep
   * the error alive once the value is right.
   */
  amountFields = () =>
    this.road.live(({ edited }) =>
      edited?.section.kind === 'amounts'
        ? edited.fields.map((field) => ({
            ...fieldView({
              value: String(field.value ?? ''),
              currency: field.currencyCode,
              // He is told what is missing once he wants to go on.
              error:
                isWrong(field, this.signs) && (field.value || field.isValid === 'false')
                  ? field.errorMsg
                  : undefined,
            }),
            titleText: field.title,
            variation: field.currencyCode ? 'amount' : undefined,
            kvPayload: { fieldId: field.fieldId } satisfies InField,
          }))
        : undefined,
    );

  amountsText = () =>
    this.road.live(({ edited }) =>
      edited?.section.name === 'income' ? this.text.Txt_Income : this.text.Txt_Amounts,
    );

  /**
   * Keeps the text as typed. It becomes an amount in amountsIn, so half-typed input is not
   * rewritten under his hands.
   */
  enterAmount({ payload: value }: Tap<string>, { fieldId }: InField): void {
    this.setFields(this.fields.map((field) => (field.fieldId === fieldId ? { ...field, value } : field)));
  }

  /** With what he is typing. */
  totals = () =>
    this.road.live(({ edited, facts }) => {
      // Income is no part of the totals, so its page shows none.
      if (!edited || edited.section.name === 'income') return undefined;
      // The section being typed replaces its confirmed counterpart in a copy. If 100 is confirmed
      // and he types 150, the totals count 150, while the facts keep 100 until he goes on.
      return this.totalLines({ ...facts, [edited.section.name]: amountsIn(edited.fields, this.signs) });
    });

  /** Its gap is filled with what is chosen. */
  question = () =>
    this.road.live(() => {
      const { fieldTitle = '' } = this.only ?? {};
      const { chosenAnswer } = this;
      // The pattern replaces the first run of underscores: 'for ___ years' with the answer '5'
      // becomes 'for 5 years'. The replacement is a function because a plain string would have
      // signs such as '$&' interpreted.
      return chosenAnswer ? fieldTitle.replace(/_+/, () => chosenAnswer) : fieldTitle;
    });

  /**
   * The payload is the option's value, which pickStatement hands to `choose`. For sections of
   * another kind the result is undefined, and the picker has nothing to show.
   */
  statements = () =>
    this.road.live(({ edited }) =>
      edited?.section.kind === 'statements'
        ? this.only?.options?.map(({ name, value, checked = false }) => ({
            title: name,
            note: edited.section.meanings?.[value],
            isChosen: checked,
            payload: value,
          }))
        : undefined,
    );

  pickStatement({ payload: value }: Tap<string>): void {
    this.choose(value);
  }

  /** It begins with no choice. */
  scale = () =>
    this.road.live(({ edited }) => {
      // The missing value becomes '', which is the value of the extra first stop. Five options
      // thus make six stops, and an unanswered question rests on the first.
      const { options = [], value = '', fieldTitle } = this.only ?? {};
      return edited?.section.kind === 'scale'
        ? {
            optionSliderOptions: [
              { value: '', label: this.text.Txt_Slide },
              ...options.map((option) => ({ value: option.value, label: option.name })),
            ],
            sliderValue: String(value),
            a11yAria: { ariaLabel: fieldTitle },
          }
        : undefined;
    });

  /**
   * Made a string because chosenAnswer compares it strictly with the values of the options.
   */
  slide({ payload: { value } }: Tap<SliderOption>): void {
    this.choose(String(value));
  }

  meaning = () =>
    this.road.live(({ edited }) =>
      edited?.section.kind === 'scale' ? edited.section.meanings?.[String(this.only?.value)] : undefined,
    );

  /**
   * Looks at whether the fields are answered, not whether they are valid; `next` does the full
   * validation.
   */
  hasChoice = () => this.road.live(() => this.fields.every(isAnswered));

  next() {
    const { section, fields } = this.road.need('edited');
    if (section.kind === 'amounts') {
      // The marks are the strings 'true' and 'false', as amountFields compares them. They are
      // stored before the check below returns, or 'wrong' would leave the page without its errors.
      const checked = fields.map((field) => ({ ...field, isValid: String(!isWrong(field, this.signs)) }));
      this.setFields(checked);
      if (checked.some(({ isValid }) => isValid === 'false')) return 'wrong';
      return this.confirmSection(amountsIn(fields, this.signs));
    }
    // The other kinds share one validation. Here too the checked fields are stored first, whatever
    // the result.
    const { fields: checked, isFormValid } = formValidation(fields);
    this.setFields(checked);
    return isFormValid ? this.confirmSection(given(checked, this.signs)) : 'wrong';
  }

  /**
   * Reads the section he is leaving, so it has to run before `next`, which may already have opened
   * another one.
   */
  tagNext = () => {
    const { name } = this.road.need('edited').section;
    if (name === 'needs') return tags.needsDone;
    return name === codes.duration ? tags.goalsDone(this.chosenAnswer) : undefined;
  };

  /** What he has changed from the summary is forgotten. On the first way through, it stays. */
  goBack() {
    const { isSummedUp, drafts } = this.road.state;
    const { section, fields } = this.road.need('edited');
    // After the summary nothing is stored, so his changes vanish with `edited`. Needs return to
    // their own page if he has told them already, otherwise to the summary.
    if (isSummedUp) return section.name === 'needs' && !this.isNewToNeeds ? 'needs' : 'summary';
    const answers = section.kind === 'amounts' ? amountsIn(fields, this.signs) : given(fields, this.signs);
    // Stored without validation, and as drafts alone: half-finished answers reappear when the
    // section opens again but don't count as confirmed. This must precede `ask`, which replaces
    // the fields.
    this.road.set({ drafts: { ...drafts, [section.name]: answers } });
    // indexOf goes by identity, so `edited.section` must be the very object from the list and not
    // a copy. For the first section the index becomes -1, which finds nothing and leads to
    // 'begun'.
    const before = this.road.sections[this.road.sections.indexOf(section) - 1];
    return before ? this.ask(before) : 'begun';
  }

  // The summary

  isThrough = () => this.road.has('isSummedUp');

  /**
   * A subtitle of blanks turns into undefined, as does the `false` that the expression gives
   * outside the knowledge flow.
   */
  getKneLeftPageHeaderData = () => ({
    titleText: this.road.isKnowledge
      ? this.headers.Txt_Kne_Invest_Main_Header
      : this.headers.Txt_Irp_Invest_Main_Header,
    subTitleText: (this.road.isKnowledge && this.headers.Txt_Kne_Invest_Sub_Header.trim()) || undefined,
  });

  summaryText = () =>
    this.road.live(() => (this.isProfileCompleted ? this.text.Txt_Summary : this.text.Txt_SummaryGaps));

  /**
   * The set keeps the chapters in the order in which they first appear. A single unfinished
   * section is enough to mark its chapter as having gaps, and the totals stand in chapters with a
   * section of amounts.
   */
  chapters = () =>
    this.road.live(({ facts }) =>
      [...new Set(this.road.sections.map(({ chapter }) => chapter))].map((title) => {
        const sections = this.road.sections.filter(({ chapter }) => chapter === title);
        return {
          title,
          value: sections.every((section) => hasAnswered(section, this.road.state.facts))
            ? undefined
            : this.text.Txt_Gaps,
          accordionBody_layoutName: 'lvq-pg-irpkne-chapter' as const,
          lines: sections.some(({ kind }) => kind === 'amounts') ? this.totalLines(facts) : [],
          ways: sections.map((section) => ({
            title: section.title,
            note: answersTo(section, facts, this.text, this.appUtils.format),
            payload: section.name,
          })),
        };
      }),
    );

  /**
   * A name that matches no section gives undefined and leaves the state as it was.
   */
  edit({ payload: name }: Tap<string>) {
    const section = this.road.sections.find((one) => one.name === name);
    return section && this.ask(section);
  }

  /** Says once that there are questions which he has not answered yet. */
  checkGaps() {
    // With gaps, the first call answers 'incomplete' and later ones 'complete'. So 'complete'
    // doesn't prove that all is answered; proceedButton checks that for itself.
    if (this.isProfileCompleted || this.road.state.knowsOfGaps) return 'complete';
    this.road.set({ knowsOfGaps: true });
    return 'incomplete';
  }

  incompleteText = () =>
    this.road.isKnowledge
      ? this.text.irpSubSq.irpSubSq_Lables.Desc_KNE_incomplete_profile
      : this.text.irpSubSq.irpSubSq_Lables.Desc_IRP_incomplete_profile;

  fillGaps = () => this.goOn();

  declaration = () =>
    this.road.live(({ hasDeclared = false }) => consentView(this.text.Txt_Declaration, hasDeclared));

  disclaimerCheckboxClick({ payload: { checked } }: BoxTap): void {
    // Unticking stores undefined instead of false, the same state that confirmSection restores
    // after a change.
    this.road.set({ hasDeclared: checked || undefined });
  }

  /**
   * Needs both the declaration and a full set of facts. As confirmSection clears the declaration,
   * he has to tick it again after each section he changes.
   */
  proceedButton = () =>
    this.road.live(({ hasDeclared = false }) => ({
      text: this.road.isKnowledge ? this.text.Btn_Next : this.text.Btn_Rating,
      isEnabled: hasDeclared && this.isProfileCompleted,
    }));

  /** Only where his needs follow. */
  tagProceed = () =>
    this.road.isKnowledge || this.wayAfterProfile === 'irpfnasum' ? undefined : tags.bothProfilesRead;

  /** To what follows from the answers. */
  proceed() {
    // Whoever knows none of the products is told so without a call to the bank.
    if (this.road.isKnowledge) return this.knowsNothing ? 'insufficient' : this.rate();
    // On this way no needs are asked, so the rating follows at once. On the others it has to wait
    // until the needs are dealt with.
    if (this.wayAfterProfile === 'irpfnasum') return this.rate();
    const { drafts, inquiry } = this.road.state;
    // Seeds the draft with what the bank has, the first time only. An empty object counts as a
    // draft, so later passes don't overwrite what he has said.
    if (!drafts['needs']) this.road.set({ drafts: { ...drafts, needs: inquiry?.needs ?? {} } });
    return this.isNewToNeeds ? this.ask(this.needsSection) : 'needs';
  }

  // What he wants to protect

  hasNeeds = () => this.road.live(({ drafts }) => drafts['needs'] !== undefined);

  needsLines = () =>
    this.road.live(({ drafts }) => linesOf(this.needsSection.fields, drafts['needs'] ?? {}, this.signs));

  changeNeeds = () => this.ask(this.needsSection);

  /** Who had told none before finds them summed up together with his risk profile. */
  isCombined = () => this.road.live(() => this.wayAfterProfile === 'fnaInquiry');

  /** Once the bank has them, his rating follows. */
  updateIrpfna() {
    const { drafts, needs, inquiry, relationship, needsUpdate } = this.road.state;
    const draft = drafts['needs'] ?? {};
    // Compares with what was last sent, or with the bank's own record if nothing was. Equal needs
    // cause no call, and the answer is the same 'kept' as after a successful one.
    if (isSame(draft, needs ?? inquiry?.needs)) return 'kept';
    const { Txt_WhereToLook } = this.needsTexts;
    return this.send(this.profiles.updateIrpfna(relationship?.relationshipId ?? '', draft, Txt_WhereToLook), {
      once: needsUpdate,
      ok: () => {
        // Becomes the measure for the next comparison, so coming through again without a change
        // sends nothing.
        this.road.set({ needs: draft });
        // He may come back, and change them once more.
        needsUpdate.renew();
        return 'kept' as const;
      },
      failed: (why) => refused(why, this.text),
    });
  }

  /** No word has come of them. The bank says what it has, and he keeps all his answers. */
  askForNeeds() {
    const { drafts, needsUpdate } = this.road.state;
    return this.load(this.profiles.inquire(this.road.need('relationship')), {
      ok: ({ needs }) => {
        // The draft counts as kept if the bank's needs equal it. If they differ, `needs` is
        // cleared, so updateIrpfna compares the draft with the fresh inquiry and sends it again.
        this.road.set({
          inquiry: { ...this.road.need('inquiry'), needs },
          needs: isSame(needs, drafts['needs']) ? needs : undefined,
        });
        needsUpdate.renew();
        return 'known' as const;
      },
    });
  }

  /**
   * Sends the confirmed facts; drafts that were never confirmed play no part.
   */
  rate() {
    const { facts, relationship } = this.road.state;
    const given = this.road.need('given');
    const answer = this.road.isKnowledge
      ? this.profiles.judgeKnowledge(facts, given)
      : this.profiles.rate(facts, given, this.countries, relationship?.relationshipId ?? '');
    return this.load(answer, {
      ok: (rated) => {
        // A lower rating chosen earlier, and the agreement to it, belonged to the previous result.
        // Left in place, they would be applied to the new one, and the terms would already stand
        // open.
        this.road.set({ rated, lowerRating: undefined, hasAgreed: undefined, hasProceeded: undefined });
        return 'rated' as const;
      },
      failed: (why) => refused(why, this.text),
    });
  }

  leaveSummary = () => (this.road.hasUnsaved ? 'unsaved' : this.road.origin);
  isChanged = () => this.road.live(() => this.road.hasUnsaved);
  leaveText = () => (this.road.state.needs ? this.text.Txt_LeaveProfile : this.text.Txt_Leave);

  /** Back to where he has begun. */
  discard() {
    this.road.beginAnew();
    return this.road.origin;
  }

  tagFailure = () => {
    const { Title, SubTitle } = this.text.GenericErrorContent;
    return tags.failure(this.road.state.flow, Title, SubTitle);
  };

  /**
   * Reached from `next` after validation. It is the one place where answers typed by him enter the
   * facts.
   */
  private confirmSection(answers: Answers) {
    const { facts, drafts } = this.road.state;
    const { name } = this.road.need('edited').section;
    // Needs stay out of the facts, and so don't undo the rating or the declaration. updateIrpfna
    // sends them from the drafts.
    if (name === 'needs') {
      this.road.set({ drafts: { ...drafts, needs: answers }, hasSaidNeeds: true });
      return 'needs' as const;
    }
    // A new fact makes the earlier rating and declaration void, so both are cleared together with
    // the change.
    this.road.set({
      facts: { ...facts, [name]: answers },
      drafts: { ...drafts, [name]: answers },
      hasDeclared: undefined,
      isChanged: true,
      rated: undefined,
    });
    return this.goOn();
  }

  /** To the first section that still lacks something. */
  private goOn() {
    // Searches from the start and by facts, not from the current section. With the first and third
    // answered, the second opens; after a change made from the summary, any remaining gap comes
    // before the summary.
    const open = this.road.sections.find((section) => !hasAnswered(section, this.road.state.facts));
    if (open) return this.ask(open);
    this.road.set({ isSummedUp: true });
    return 'summary' as const;
  }

  /**
   * Fills the fields from the drafts and replaces `edited` as a whole, so whatever must survive
   * has to be stored before the call. The result names the page that fits the kind of section.
   */
  private ask(section: Section) {
    const { drafts } = this.road.state;
    const known = drafts[section.name] ?? {};
    const answers = section.kind === 'amounts' ? withoutZeros(known, section.fields) : known;
    this.road.set({ edited: { section, fields: filledIn(section.fields, answers, this.signs) } });
    return this.isSingle(section) ? 'question' : section.kind === 'amounts' ? 'amounts' : 'chat';
  }

  /**
   * An empty value, as from the slider's first stop, takes isInputGiven back to undefined, so a
   * choice can be withdrawn.
   */
  private choose(value: string): void {
    this.setFields(
      this.fields.map((field) => ({
        ...field,
        ...chosen(field, value),
        isInputGiven: value ? 'true' : undefined,
      })),
    );
  }

  /**
   * Keeps the section object itself, on whose identity goBack relies. It requires an open section.
   */
  private setFields(fields: readonly ChatQuestion[]): void {
    this.road.set({ edited: { ...this.road.need('edited'), fields } });
  }

  private isSingle = ({ kind }: Section) => kind === 'scale' || kind === 'statements';

  private totalLines(facts: Parameters<typeof totalsOf>[0]): Line[] {
    // An empty label also falls back to the local currency, hence `||` and not `??`.
    const currency = this.text.irpSubSq.irpSubSq_Lables.lbl_Curriency || this.appUtils.getLocalCurrency();
    const shown = (amount: Big) => withCurrency(currency, this.appUtils.formatAmount(amount));
    const totals = totalsOf(facts);
    return [
      { title: this.text.Lbl_Assets, value: shown(totals.ttlAssets) },
      { title: this.text.Lbl_FinancialAssets, value: shown(totals.financialAssets) },
      { title: this.text.Lbl_Liabilities, value: shown(totals.ttlLiabilities) },
      { title: this.text.Lbl_NetWorth, value: shown(totals.ttlNetworth) },
      { title: this.text.Lbl_LiquidNetWorth, value: shown(totals.liquidNetWorth) },
    ];
  }

  /** Of a single question. */
  private get chosenAnswer(): string {
    const { options, value } = this.only ?? {};
    // Gives '' when no option matches, which `question` takes as a sign to leave the gap open.
    return options?.find((option) => option.value === value)?.name ?? '';
  }

  /**
   * Goes by the facts, so sections filled in from drafts but not confirmed still count as gaps.
   */
  private get isProfileCompleted(): boolean {
    return this.road.sections.every((section) => hasAnswered(section, this.road.state.facts));
  }

  private get knowsNothing(): boolean {
    // Handles a single value as well as a list. It holds only if `none` is the sole answer: a list
    // of a product and `none` joins to a longer text and doesn't match.
    return [this.road.state.facts['products']?.['products']].flat().join() === none;
  }

  private get needsSection(): Section {
    return needsSection(this.text, this.chatText);
  }

  /** He is still to be asked. Later he changes them from their own page. */
  private get isNewToNeeds(): boolean {
    // hasSaidNeeds is set when he confirms the section, after which goBack and proceed lead to the
    // page of needs instead of the question.
    return this.wayAfterProfile === 'fnaInquiry' && !this.road.state.hasSaidNeeds;
  }

  private get countries(): readonly string[] {
    // Takes the countries offered as options, not those he has chosen. Without a residence field
    // the list is empty.
    const { options = [] } =
      this.road.sections.flatMap(({ fields }) => fields).find(({ fieldId }) => fieldId === 'residence') ?? {};
    return options.map(({ value }) => value).filter((value) => value !== none);
  }

  private get wayAfterProfile() {
    const { inquiry, relationship } = this.road.state;
    const rule = this.commonService.getLumoraProperty('irpfnaRule', {}) as IrpfnaRule;
    // Without an inquiry there is nothing to decide about needs, and the way is the one that leads
    // straight to the rating. Any type but 'Single', even an absent one, counts as not single.
    return inquiry
      ? confirmToProceed(inquiry, relationship?.relationshipType !== 'Single', rule)
      : 'irpfnasum';
  }

  private get fields(): readonly ChatQuestion[] {
    // An empty list while no section is open lets the readers of the fields work without a check
    // of their own.
    return this.road.state.edited?.fields ?? [];
  }

  /** Of a page that asks one question. */
  private get only(): ChatQuestion | undefined {
    return onlyOne(this.fields);
  }

  private get signs() {
    return this.appUtils.format;
  }
}
