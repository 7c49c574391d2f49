/*
 * Keeps what a customer has chosen on the way from the topic list to the sent documents, and turns
 * the bank's answers into rows. getTopicList starts a visit and stores the bank's answer,
 * chooseTopic and toggleAccount add to it, and submit hands the result to the base class. The
 * views read the same state through live, so they follow each change. The texts decide which
 * topics are shown and, under a rule, which accounts go with them.
 */
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { accountsIn, categories } from '#core/stores/customer-profile';
import type { Tap } from '#lumora/providers/calls';
import type { Correspondence, Topic } from './document-uploads';
import { DocumentsProvider } from './documents-provider';
import { mappingText, topicText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The texts say which topics are about deposit accounts only. */
    isDocUploadTopicMappingEnabled: boolean;
  }
}

/**
 * The name is kept with the topic because the texts can hold several names for one id, and the
 * later pages show the one that was tapped.
 */
interface NamedTopic extends Topic {
  readonly topicName: string;
}

interface Road {
  readonly known?: Correspondence;
  readonly topic?: NamedTopic;
  /** Their ids. */
  readonly accounts: readonly string[];
}

/** Topics about deposit accounts, where the texts don't say it. */
const depositTopics = ['12007', '12008', '12009', '12010'];
const maximumFiles = 5;
const allKinds = Object.values(categories);

/** Customers send the bank documents on a topic of their choice. */
export class DocUploadTopicFdm extends DocumentsProvider {
  private readonly text = this.texts(topicText);
  /**
   * Typed as a plain record because its keys are put together at run time. An id that it lacks
   * yields undefined.
   */
  private readonly mapping: Readonly<Record<string, string>> = this.texts(mappingText);
  private readonly road = this.pageRoad((): Road => ({ accounts: [] }));

  hasTopic = () => this.road.has('topic');
  hasAccounts = () => this.road.live(({ topic, accounts }) => topic !== undefined && accounts.length > 0);

  getTopicList() {
    this.road.begin();
    this.documents.begin();
    return this.load(this.uploads.getCorrespondence(), {
      ok: (known) => {
        this.road.set({ known });
        return 'found';
      },
    });
  }

  /**
   * Without an answer yet, the text is the one for no topics, as it is for an empty list.
   */
  introduction = () =>
    this.road.live(({ known }) => (known?.topics.length ? this.text.Txt_Topics : this.text.Txt_NoTopics));

  isProofDue = () => this.road.live(({ known }) => known?.isProofDue === true);

  /** The bank says what it takes, the texts what that is called. Nothing shows that one of them lacks. */
  topicRows = () =>
    this.road.live(({ known }) =>
      known?.topics.flatMap((topic) =>
        this.namesOf(topic).map((topicName) => ({ title: topicName, payload: { ...topic, topicName } })),
      ),
    );

  /**
   * The first name stands for the documents, or a general word if the texts have none. A count
   * that is zero or missing leaves just the reference in the note. The section title sits on the
   * first row alone, so it heads the whole group once.
   */
  sentRows = () =>
    this.road.live(({ known }) =>
      known?.sent.map((sent, index) => ({
        title: this.namesOf(sent)[0] ?? this.text.Lbl_Documents,
        note: sent.documentCount
          ? fillIn(this.text.Txt_Sent, {
              documents: this.countText(sent.documentCount),
              reference: sent.referenceId,
            })
          : sent.referenceId,
        value: showDay(sent.sentOn),
        sectionTitle: index === 0 ? this.text.Hdr_Sent : undefined,
      })),
    );

  /** Nothing of what was added for another topic belongs to this one. Who comes back to the same one goes on. */
  chooseTopic({ payload: topic }: Tap<NamedTopic>): void {
    // Read before the new topic is set, or the comparison below would find the topic equal to
    // itself.
    const before = this.road.state.topic;
    // Set even for the same id, since the tapped row may carry another of its names.
    this.road.set({ topic });
    if (topic.documentTypeId === before?.documentTypeId) return;
    this.road.set({ accounts: [] });
    this.documents.begin({ maximumFiles });
  }

  topicName = () => this.road.need('topic').topicName;

  /**
   * Built from the state at each change, so a tick shows as soon as toggleAccount has run.
   */
  getTopicAccountList = () =>
    this.isAboutDeposits(this.road.need('topic')) ? this.getCASAAccountList() : this.optionsIn(...allKinds);

  toggleAccount({ payload: id }: Tap<string>): void {
    const { accounts } = this.road.state;
    // If filtering made the list shorter, the account was ticked and the tap removes it; otherwise
    // it is added at the end. With ['a', 'b'], tapping 'b' leaves ['a'], and tapping 'c' gives
    // ['a', 'b', 'c'].
    const others = accounts.filter((one) => one !== id);
    this.road.set({ accounts: others.length < accounts.length ? others : [...accounts, id] });
  }

  submit() {
    const { documentTypeId, serviceRequestType } = this.road.need('topic');
    const { accounts: accountIds } = this.road.state;
    return this.submitDocuments({ documentTypeId, serviceRequestType, accountIds });
  }

  /**
   * Rows without a value are dropped, so an answer without a reference shows two rows and not an
   * empty third.
   */
  summary = () =>
    [
      { title: this.text.Lbl_Topic, value: this.topicName() },
      { title: this.text.Lbl_Documents, value: this.countText(this.documents.state.data.length) },
      { title: this.text.Lbl_Reference, value: this.documents.state.order.reply?.referenceId },
    ].filter(({ value }) => value);

  private getCASAAccountList() {
    return this.optionsIn(categories.deposits);
  }

  /**
   * The options follow the order of the kinds, then that of the accounts within each. The cloaked
   * number serves as the id that is ticked and sent; the customer sees accountNumber.
   */
  private optionsIn(...kinds: readonly string[]) {
    return this.road.live(({ accounts }) =>
      kinds
        .flatMap((kind) => accountsIn(this.profile, kind))
        .map(({ cloakedAccountNo: id, accountName = '', accountNumber }) => ({
          title: accountName,
          note: accountNumber,
          isTicked: accounts.includes(id),
          payload: id,
        })),
    );
  }

  /**
   * With the rule on, the texts alone decide: '12007' counts when TxtAccountMap12007 is 'CASA'.
   * With it off, the fixed list decides and '12007' counts regardless of the texts.
   */
  private isAboutDeposits({ documentTypeId }: Topic): boolean {
    return this.rule('isDocUploadTopicMappingEnabled')
      ? this.mapping[`TxtAccountMap${documentTypeId}`] === 'CASA'
      : depositTopics.includes(documentTypeId);
  }

  /**
   * May be empty, which hides the topic from the list, or hold several names, each of which
   * becomes a row of its own.
   */
  private namesOf({ documentTypeId }: Pick<Topic, 'documentTypeId'>): readonly string[] {
    return this.text.topic
      .filter(({ Txt_DocUploadTopicId }) => Txt_DocUploadTopicId === documentTypeId)
      .map(({ Txt_DocUploadDocNameDesc }) => Txt_DocUploadDocNameDesc);
  }

  /**
   * Zero takes the plural text, like 2 and more.
   */
  private countText(count: number): string {
    return count === 1 ? this.text.Txt_OneDocument : fillIn(this.text.Txt_Documents, { count });
  }
}
