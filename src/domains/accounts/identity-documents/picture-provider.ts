/*
 * Takes a new applicant through proving his identity with the phone's camera. keslWeslHandshake
 * has to put an application on the road first; then he picks his card's version, card and face are
 * captured, checked and submitted. Many methods answer with the name of the page or outcome that
 * follows, and they share one state, the road. goOnWithNext works out from that state what is due,
 * on arrival as well as after a successful submission, so the state has to be up to date before it
 * runs. The subclass uses submit and goOnWithNext again for the papers that follow the pictures.
 */
import { inject } from '@angular/core';
import { catchError, map, of, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import type { ChosenDocument } from '#business/document-picker';
import { LumoraPages } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { ApplicantDocuments, type ApplicantFile, type Proof } from './applicant-documents';
import {
  type DocumentRules,
  type HandOver,
  hasIncome,
  isHKVZQFlow,
  type HkidCardVersion,
  type NextDocument,
  nextDocument,
  type Papers,
  papersDue,
  readHandOver,
} from './documents';
import { type PageName, pageTag, timeoutClick } from './tags';
import { text } from './texts';

declare module '#core/market/rule-service' {
  // Interface merging: the keys of DocumentRules become part of the rule service's FeatureRules
  // for the whole program, and nothing of it remains at run time.
  interface FeatureRules extends DocumentRules {}
}

/**
 * Fields without a question mark get a start value in pageRoad, so selectors read them unchecked.
 * The optional ones are undefined until he gets that far, and some return to undefined once they
 * are used up.
 */
interface Road {
  readonly application?: HandOver;
  /** What the bank has, by the documents' ids. */
  readonly received: readonly string[];
  readonly isEVisaPutOff: boolean;
  readonly version: HkidCardVersion;
  /** Pictures in Base64, until the bank has them. */
  readonly card?: string;
  readonly face?: string;
  readonly next?: NextDocument;
  /** Which of several papers he sends. */
  readonly paper?: string;
  readonly files: readonly ChosenDocument[];
  readonly fileError: string;
}

interface KnownPaper {
  /** Its id at the bank. */
  readonly request: string;
  readonly title: string;
  readonly note?: string;
}

/** The camera's screens expect every field. Seconds. */
const patience = { timeout: 240, maximumRetry: 3 };

/** An applicant who doesn't bank here yet shows his identity card and his face to the phone. */
export abstract class PictureProvider extends LumoraProviderBase {
  private readonly documents = inject(ApplicantDocuments);
  private readonly phone = inject(BridgeService);
  private readonly pages = inject(LumoraPages);
  protected readonly text = this.texts(text);
  protected readonly road = this.pageRoad((): Road => ({
    received: [],
    isEVisaPutOff: false,
    version: 'HKID2018',
    files: [],
    fileError: '',
  }));

  hasApplication = () => this.road.has('application');
  hasCard = () => this.road.has('card');
  hasBothPictures = () => this.road.has('card', 'face');

  /** Who comes back without the record goes on where he was. */
  keslWeslHandshake({ params }: Entry) {
    const application = readHandOver(params);
    // Without a readable record, an application already on the road is enough to continue; with
    // neither, the answer is 'none'.
    if (!application) return this.road.state.application ? this.goOnWithNext() : 'none';
    // Nobody waits for the session: the hand-over goes on at once, and the empty handler keeps a
    // failure from surfacing as an unhandled error.
    this.phone.startPreloginSession().subscribe({ error: () => {} });
    const received = application.documentDetails.map(({ documentIdType }) => documentIdType);
    this.road.begin({ application, received });
    return application.appret ? 'allDone' : this.goOnWithNext();
  }

  selectHKIDVersion() {
    const { Txt_Tradelink_2003HKID, Txt_2003HKID_Note, Txt_Tradelink_2018HKID, Txt_2018HKID_Note } =
      this.text;
    const versions = [
      { title: Txt_Tradelink_2003HKID, desc: Txt_2003HKID_Note, file: '2003HKID', payload: 'HKID2003' },
      { title: Txt_Tradelink_2018HKID, desc: Txt_2018HKID_Note, file: '2018HKID', payload: 'HKID2018' },
    ] as const;
    // The version on the road decides which box is ticked. With the start value HKID2018 that is
    // the second card, before he has touched anything.
    return this.road.live(({ version }) =>
      versions.map(({ file, ...card }) => ({
        ...card,
        imgSrc: `regional/iamsmart/${file}.svg`,
        checkboxInputs: { checked: card.payload === version, value: card.payload },
      })),
    );
  }

  chooseVersion({ payload }: Tap<{ readonly item: unknown }>): void {
    // The cast checks nothing at run time: the item must carry a value equal to one of the two
    // payloads above, as checkboxInputs does.
    const { value: version } = payload.item as { readonly value: HkidCardVersion };
    this.road.set({ version });
  }

  getHkidImgDesc() {
    const { text } = this;
    return [
      { title: text.Txt_iAmSmartNoGlareText, imageIcon: text.Txt_iAmSmartNoGlareImg },
      { title: text.Txt_iAmSmartSimilarBgColor, imageIcon: text.Txt_iAmSmartSimilarBgColorImg },
      {
        title: text.Txt_iAmSmartInSufficientLighting,
        imageIcon: text.Txt_iAmSmartInSufficientLightingImg,
      },
    ];
  }

  takeCard() {
    const { version: hkIDCardVersion } = this.road.state;
    return this.capture({ hkIDCardVersion, flowType: 'HKID' }, (card) => {
      this.road.set({ card });
      // When he retakes the card, his face is still on the road, so he returns to 'check' without
      // a second selfie. The first time there is no face yet, and 'selfie' follows.
      return this.road.state.face ? 'check' : 'selfie';
    });
  }

  takeFace() {
    const { version: hkIDCardVersion } = this.road.state;
    return this.capture({ hkIDCardVersion, flowType: 'SELFIE' }, (face) => {
      this.road.set({ face });
      return 'check';
    });
  }

  cardPicture = () => this.road.live(({ card }) => pictureOf(card));
  facePicture = () => this.road.live(({ face }) => pictureOf(face));

  submitIdentity() {
    // The card goes under the name of the chosen version, such as HKID2018, and the face under
    // SELFIE. Both must have been taken by now.
    const pictures = [
      { documentName: this.road.state.version, documentBase64String: this.road.need('card') },
      { documentName: 'SELFIE', documentBase64String: this.road.need('face') },
    ];
    return this.submit({ proofType: 'HKID', documentIdType: 'HKID' }, pictures);
  }

  notSupportedText = () => fillIn(this.text.Txt_NotSupported, { reference: this.application.tradeAppnumber });
  unfitText = () => fillIn(this.text.Txt_Unfit, { reference: this.application.tradeAppnumber });

  bookAppointment(): void {
    const { application } = this;
    // The record holds NTBFlow as text, hence the comparison: the string 'false' would count as
    // true in a plain condition.
    this.pages.leadOn('LUMORA_BRANCHAPPOINTMENT', {
      applicationId: application.tradeAppnumber,
      controlFlowId: application.controlFlowID,
      productName: application.productName,
      NTBFlow: application.NTBFlow === 'true',
      VZQFlow: isHKVZQFlow(application),
      productPackageName: application.productPackageName,
    });
  }

  cardTag = () => this.tagOf('HKID Capture');
  faceTag = () => this.tagOf('Selfie Capture');
  checkTag = () => this.tagOf('Pre Confirmation');
  getTimeoutErrorRetryEventSiteCatalyst = () => timeoutClick(this.application, 'Retry');
  getTimeoutErrorBookAppointmentEventSiteCatalyst = () =>
    timeoutClick(this.application, 'Book an Appointment');

  protected tagOf = (page: PageName) => pageTag(this.application, page);

  protected get application(): HandOver {
    return this.road.need('application');
  }

  /** Papers that the market has words for. */
  protected get knownPapers(): readonly KnownPaper[] {
    return this.text.Txt_Tradelink_proof_Upload_Document_Mapper;
  }

  /** Unless the market says which of them prove what he has to prove, any will do. */
  protected get papers(): Papers {
    const named: Readonly<Record<string, Partial<Papers> | undefined>> = this.text.Papers;
    const known = this.knownPapers.map(({ request }) => request);
    const isKnown = (paper: string) => known.includes(paper);
    // With known papers A and B, a market list of A and X stays whole, since one known paper is
    // enough, while a list of X alone gives way to A and B. Optional papers are filtered one by
    // one, so an unknown X drops out there.
    const { values = known, optionalValues = [] } =
      named[hasIncome(this.application) ? 'income' : 'asset'] ?? {};
    return {
      values: values.some(isKnown) ? values : known,
      optionalValues: optionalValues.filter(isKnown),
    };
  }

  protected get papersDue(): readonly string[] | undefined {
    return papersDue(this.application, this.road.state.received, this.papers, this.documentRules);
  }

  private get documentRules(): DocumentRules {
    return {
      isDocumentSetFlowSupported: this.rule('isDocumentSetFlowSupported'),
      isEVisaDocUplSupported: this.rule('isEVisaDocUplSupported'),
    };
  }

  protected goOnWithNext(): NextDocument {
    const { papers, documentRules: rules } = this;
    const next = nextDocument(this.application, { ...this.road.state, papers, rules });
    // Choice, files and error belong to the document just dealt with. Clearing them here keeps its
    // files from being sent along with the next one.
    this.road.set({ next, paper: undefined, files: [], fileError: '' });
    return next;
  }

  /** Whatever goes wrong, what he has added stays, and he can send it again. */
  protected submit(proof: Proof, files: readonly ApplicantFile[]) {
    return this.load(this.documents.submit(this.application, proof, files), {
      ok: () => {
        // It stops nobody.
        this.documents.callFraudSubmission(this.application).subscribe({ error: () => {} });
        // The order matters: goOnWithNext reads received from the road, and would decide by the
        // old list if it ran before the set.
        const received = [...this.road.state.received, proof.documentIdType];
        this.road.set({ received, card: undefined, face: undefined });
        return this.goOnWithNext();
      },
      failed: (why) => refused(why, this.text),
    });
  }

  /** Nothing where he thinks better of it. */
  private capture<Next extends string>(what: object, take: (picture: string) => Next) {
    // A failed check counts as not available. catchError stands before switchMap, so an error of
    // the capture itself still reaches the caller.
    return this.phone.isTLLivenessAvailable().pipe(
      catchError(() => of(false)),
      switchMap((isAvailable) =>
        isAvailable ? this.phone.captureAngleFreeTradelink({ ...what, ...patience }) : of(undefined),
      ),
      map((capture) => {
        // No capture at all, whether the phone can't take one or gave nothing back, ends in the
        // refusal that belongs to his flow.
        if (!capture) return isHKVZQFlow(this.application) ? 'notSupported' : 'unfit';
        const { status, image } = capture;
        if (status === 'captured' && image) return take(image);
        // These two statuses are passed on as outcomes. Anything else, 'captured' without an image
        // included, gives undefined and leaves the road as it was.
        return status === 'timeout' || status === 'invalidCard' ? status : undefined;
      }),
    );
  }
}

/** Browsers see by themselves which kind of picture it is. */
const pictureOf = (base64?: string) => (base64 ? { imgSrc: `data:image/jpeg;base64,${base64}` } : undefined);
