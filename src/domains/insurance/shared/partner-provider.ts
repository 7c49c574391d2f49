/*
 * Keeps the state of one visit to a partner's product and answers what its pages ask of it: rows,
 * guards, taps and analytics data. `show` loads the content and begins the visit; the pages then
 * read from that state, and the smoker switch writes a newly priced plan back into it. A section
 * has to be chosen before its name, lines or tag can be read. Subclasses say how content is
 * fetched and which words stand in for the bank's, and can change how sections are titled and
 * tagged.
 */
import { inject } from '@angular/core';
import { type Observable, of } from 'rxjs';
import type { Decimal } from '#base/money';
import { FeatureLinks } from '#business/feature-links';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Line, refused } from '#lumora/providers/views';
import {
  type PartnerContent,
  PartnerCovers,
  type PartnerDocument,
  type PartnerGroup,
  type PartnerPlan,
} from './partner-cover';
import { documentOpened, partView, quoteView } from './partner-tags';
import { partnerText } from './texts';
import { talk } from './talk';
import type { Section } from './section';

interface Visit<Content> {
  /**
   * Both are optional because a visit starts empty. Guards ask `has`; code that can't do without a
   * value goes through `need`.
   */
  readonly content?: Content;
  readonly section?: Section;
}

/** What the pages of all partners' products have in common: see `partnerPages`. */
export abstract class PartnerProvider<Content extends PartnerContent> extends LumoraProviderBase {
  protected abstract readonly group: PartnerGroup;
  /** On which an answer to a question shows. */
  protected abstract readonly answerPage:
    'lvq-pg-vantreo-faq-details-list' | 'lvq-pg-secure-faq-details-list';
  private readonly covers = inject(PartnerCovers);
  private readonly features = inject(FeatureLinks);
  protected readonly say = this.texts(partnerText);
  protected readonly visit = this.pageRoad((): Visit<Content> => ({}));

  protected abstract getContent(): Observable<Content>;
  /** Where the bank has no words of its own: the product's name, what it is, and the title of its documents. */
  protected abstract readonly own: Readonly<Record<'name' | 'words' | 'documents', string>>;

  isOpen = () => this.visit.has('content');
  hasSection = () => this.visit.has('section');

  /** Always anew: what the plan costs may have changed. */
  protected show() {
    return this.load(this.getContent(), {
      ok: (content) => {
        // Stored before the outcome is returned, so that the page to which 'shown' leads finds its
        // content.
        this.visit.begin({ content });
        return 'shown' as const;
      },
      failed: () => 'error' as const,
    });
  }

  /** An offer of the dashboard leads straight to the quotation. */
  enterQuote = () => (this.visit.state.content ? of('shown' as const) : this.show());

  /**
   * `partnerContentIn` sets no name, so the product's own one serves unless `getContent` adds
   * another.
   */
  name = (): string => this.content.name ?? this.own.name;
  words = (): string => this.own.words;

  /**
   * Goes through `live` and not through the `content` getter, so a visit without content or plan
   * gives undefined here.
   */
  planLines = (): Observable<readonly Line[] | undefined> =>
    this.visit.live(({ content }) => content?.plan && this.linesOf(content.plan));

  /**
   * Whatever isn't 'smoker' shows as off, a missing plan or status included.
   */
  smokerSwitch = () =>
    this.visit.live(({ content }) => ({ switchValue: content?.plan?.smokerStatus === 'smoker' }));

  updateSmokerStatus({ payload: smokes }: Tap<boolean>) {
    const smokerStatus = smokes ? 'smoker' : 'non-smoker';
    return this.send(this.covers.updatePlan(this.group, smokerStatus), {
      whereToLook: { text: this.say.Txt_WhereToLook },
      // The plan is replaced, not merged, so its prices come from this reply alone. The status has
      // to follow the spread: `planIn` sets the key even when the reply has none, and would
      // otherwise overwrite it with undefined.
      ok: (plan) => {
        // It holds, also where the bank doesn't repeat it: a quotation goes by it.
        this.visit.set({ content: { ...this.content, plan: { ...plan, smokerStatus } } });
        return 'updated';
      },
      // The stored status was not touched by the attempt, so setting nothing is enough to have
      // `smokerSwitch` give the old value once more.
      failed: (why) => {
        // The switch goes back.
        this.visit.set({});
        return refused(why, this.say);
      },
    });
  }

  benefits = () => this.content.benefits.map(this.asRow);
  sections = () => this.content.sections.map(this.asRow);

  /**
   * Apart from `partOf`, so that a subclass can reword what customers see while the tags keep
   * their names.
   */
  protected titleOf({ title }: Section): string {
    return title;
  }

  /** As tags know it. */
  protected partOf({ name }: Section): string {
    return name;
  }

  /**
   * The whole section travels as the payload, so `chooseSection` gets it back from the tap without
   * looking it up.
   */
  private readonly asRow = (section: Section) => ({ title: this.titleOf(section), payload: section });

  /**
   * Has to come before the section page opens, whose guard is `hasSection`.
   */
  chooseSection({ payload: section }: Tap<Section>): void {
    this.visit.set({ section });
  }

  sectionName = () => this.titleOf(this.visit.need('section'));
  sectionLines = () => this.visit.need('section').lines.map((textValue) => ({ textValue }));

  hasDocuments = () => this.content.documents.length > 0;
  documents = () => this.content.documents.map((paper) => ({ title: paper.title, payload: paper }));

  /**
   * Takes a tap, but `openPrivacy` also calls it with a document that it makes up itself and that
   * is in no list.
   */
  openDocument({ payload: { title: docTitle, address: docUrl } }: Tap<PartnerDocument>): void {
    this.openPdf({ docTitle, docUrl });
  }

  hasPrivacy = () => Boolean(this.content.privacy);

  openPrivacy(): void {
    const { privacy } = this.content;
    if (privacy) this.openDocument({ payload: { title: this.say.Hdr_Privacy, address: privacy } });
  }

  hasQuestions = () => this.content.questions.length > 0;
  questions = () =>
    this.content.questions.map((one) => ({ ...one, accordionBody_layoutName: this.answerPage }));

  openTalk(): Promise<void> {
    // The default steps in only for undefined; an empty id would go out as it is.
    const { contentId = 'INSURANCE' } = this.content;
    return this.features.open(talk, { contentId, group: this.group, productName: this.name() });
  }

  getSectionSiteCatalyst = (): SiteCatalystData =>
    partView(this.name(), this.partOf(this.visit.need('section')));
  getPersonalisedQuoteSiteCatalyst = (): SiteCatalystData => quoteView(this.name());
  getPdfLinkSiteCatalyst = ({ title }: PartnerDocument): SiteCatalystData =>
    documentOpened(this.name(), this.own.documents, title);

  /**
   * Only for what runs after `show` has succeeded; `isOpen` tells whether it has.
   */
  protected get content(): Content {
    return this.visit.need('content');
  }

  protected linesOf({ planName, sumAssured, monthly, yearly, currency }: PartnerPlan): readonly Line[] {
    // A missing amount stays undefined, so its line keeps the title and has no value. Without a
    // currency in the plan, the local one is used.
    const money = (amount: Decimal | undefined) =>
      amount && this.appUtils.formatCurrencyHelper(currency ?? this.appUtils.getLocalCurrency(), amount);
    return [
      { title: this.say.Lbl_Plan, value: planName },
      { title: this.say.Lbl_SumAssured, value: money(sumAssured) },
      { title: this.say.Lbl_Monthly, value: money(monthly) },
      { title: this.say.Lbl_Yearly, value: money(yearly) },
    ];
  }
}
