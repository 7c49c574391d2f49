/*
 * Lays out the screens on which papers are added, two people sign, the application is sent, and
 * the customer sees the result or leaves. The pages keep no state: what they show, enable or check
 * on entry comes from the provider behind `aos`, and taps go back to its methods. Control runs
 * from the documents to one proof and back, then to the signatures, to one signer's page and back,
 * and from there to sending. A call answers with a word such as `changed` or `issued`, which the
 * page maps to the next step.
 */
import {
  accordion,
  back,
  block,
  button,
  call,
  close,
  confirmSheet,
  consent,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  section,
  stay,
  tell,
  toLink,
  ways,
} from '#lumora/builders';
import { stage, view } from './tags';
import { proofText as text } from './texts';

const aos = provider('AddOnCard');
const start = open('lvq-pg-addoncard-cards');
const refusal = open('lvq-pg-addoncard-refused');
const row = 'v2-label-icon-group';

/**
 * Choosing a proof is told to the provider before the proof page opens, because that page asks
 * `hasProof` on entry. `canSign` enables the button here and also guards the signature page.
 */
export const documents = menuPage({
  title: text.Lbl_Document_Header,
  tag: view('Documents'),
  entry: onlyIf(aos.hasApplication, start),
  onBack: open('lvq-pg-addoncard-leave'),
  intro: aos.documentsIntro,
  rows: [
    section({}, [
      ways(aos.getDocUploadButtonsContent, tell(aos.chooseProof, { then: open('lvq-pg-addoncard-proof') })),
    ]),
    ways(aos.correction, tell(aos.correct, { then: replace('lvq-pg-addoncard-person') })),
  ],
  footer: [text.Btn_Next, open('lvq-pg-addoncard-signatures'), { enabled: aos.canSign }],
});

/**
 * Deleting and adding a document share these outcomes, so a new outcome word needs an entry here.
 * Only a change keeps the customer on the page.
 */
const changes = { changed: stay, refused: refusal, unknown: start };

export const proof = menuPage({
  titleFrom: aos.aosDocListHeaderText,
  entry: onlyIf(aos.hasProof, start),
  intro: aos.proofIntro,
  rows: [
    section({}, [
      block(row, {
        from: aos.uploadedDocuments,
        set: { variation: 'divider', imageIcon: 'c-document', imageColor: 'tap' },
        on: { buttonClicked: call(aos.deleteDocument, changes) },
      }),
    ]),
    section({}, [ways(aos.getDocUploadListContent, call(aos.addDocument, changes))]),
    block(row, {
      from: into('textValue', aos.documentError),
      set: { textValueVariation: 'small-negative', a11yUIUXAria: { textValue: { role: 'alert' } } },
    }),
  ],
  footer: [text.Btn_Done, back],
});

/**
 * `chooseSigner` has to run before the sign page opens, since that page asks for a signer on
 * entry. The button waits for both signatures and the consent.
 */
export const signatures = formPage({
  title: text.Hdr_Signatures,
  tag: view('Signatures'),
  entry: onlyIf(aos.canSign, start),
  intro: text.Txt_Signatures,
  fields: [
    section({}, [ways(aos.signatureRows, tell(aos.chooseSigner, { then: open('lvq-pg-addoncard-sign') }))]),
    heading(text.Hdr_Consent, { when: aos.hasConsents }),
    accordion({ from: aos.EsignAOS }, ({ head, body }) => [
      head(row, { map: { textValue: 'question' }, set: { textValueVariation: 'base-strong' } }),
      body(row, { map: { desc: 'answer' }, cssClass: 'lumora-pt-0' }),
    ]),
    consent(aos.agreement, tell(aos.agree)),
  ],
  submit: [
    text.Btn_Submit,
    call(aos.aosFinalSubmit, {
      issued: open('lvq-pg-addoncard-issued'),
      refused: refusal,
      unknown: start,
    }),
    { enabled: aos.canSubmit },
  ],
});

/**
 * Signing stores the picture and goes back to the list. A signature that is already accepted hides
 * the name field and offers to start again instead.
 */
export const sign = formPage({
  titleFrom: aos.signatureTitle,
  entry: onlyIf(aos.isSigning, start),
  secured: true,
  intro: aos.signingIntro,
  fields: [
    block('v2-signature', { from: aos.previewSignatureForm, on: { valueChanged: tell(aos.draw) } }),
    field(text.Lbl_Typed, aos.nameField, tell(aos.typeName), { maxLength: 60 }),
    button(text.Btn_Again, tell(aos.clearEsign), { look: 'secondary', when: aos.isAccepted }),
  ],
  submit: [text.Btn_Sign, tell(aos.eSignOutputSign, { then: back }), { enabled: aos.hasSignature }],
});

/**
 * `leaveNowAos` answers `leave` or `kept`, and only a definite failure to end the application
 * gives `kept`.
 */
export const leaveNow = confirmSheet({
  title: text.Hdr_Leave,
  entry: onlyIf(aos.hasProduct, start),
  intro: aos.leaveQuestion,
  confirm: [text.Btn_Leave, call(aos.leaveNowAos, { leave, kept: replace('lvq-pg-addoncard-kept') })],
  cancel: [text.Btn_Stay, close()],
});

/** Nobody has to stay because the bank can't be told. */
export const kept = errorSheet({
  title: text.Hdr_Kept,
  message: text.Txt_Kept,
  done: [text.Btn_Leave, leave],
  also: [text.Btn_Stay, close()],
});

export const refused = errorSheet({ title: text.Hdr_Refused, message: text.Txt_Refused });

/**
 * An application that was sent but not booked at once lands here too, and title and message then
 * speak of sending instead of issuing.
 */
export const issued = resultPage({
  title: aos.resultTitle,
  tag: stage('Confirmation', 'complete'),
  entry: onlyIf(aos.isSent, start),
  message: aos.resultText,
  details: aos.result,
  done: [text.Btn_Done, leave],
  also: [text.Btn_Cards, toLink('managecards')],
});
