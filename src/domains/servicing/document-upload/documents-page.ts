/*
 * Builds the form on which documents are listed, added, removed and submitted, over any provider
 * with the methods of DocumentsProvider. The caller gives its own fields, which come first, and
 * the submit step; the rows, the picking error and the consent box come from the provider.
 */
import {
  block,
  button,
  consent,
  formPage,
  into,
  type Methods,
  paragraph,
  type Step,
  tagged,
  tell,
} from '#lumora/builders';
import type { TagOf } from '#lumora/builders/tags';
import type { DocumentsProvider } from './documents-provider';
import { filesText as text } from './texts';

/**
 * The submit entry is left out because documentsPage assembles it from the text, the step and
 * canSubmit.
 */
interface Road extends Omit<Parameters<typeof formPage>[0], 'submit'> {
  readonly onSubmit: Step;
  readonly addTag?: TagOf<unknown>;
  readonly submitText?: string;
}

const row = 'v2-label-icon-group';

/** Where the customer adds his documents, for the provider of whatever road asks for them. */
export function documentsPage(
  upload: Methods<Omit<DocumentsProvider, 'prepare'>>,
  { fields, onSubmit, addTag, submitText = text.Btn_Submit, ...page }: Road,
) {
  // Shared by both forms of the button: with addTag it is wrapped in a tag, without one it runs
  // bare.
  const add = tell(upload.addDocument);
  return formPage({
    ...page,
    fields: [
      ...fields,
      paragraph(upload.limits),
      block(row, {
        from: upload.documentRows,
        set: { variation: 'divider', imageIcon: 'c-document', imageColor: 'tap' },
        on: { buttonClicked: tell(upload.deleteDocumentUploadedInfo) },
      }),
      block(row, {
        from: into('textValue', upload.listError),
        set: { textValueVariation: 'small-negative', a11yUIUXAria: { textValue: { role: 'alert' } } },
      }),
      button(text.Btn_Add, addTag ? tagged(addTag, add) : add, {
        look: 'secondary',
        enabled: upload.pickable,
      }),
      consent(upload.getEsignContent, tell(upload.agree)),
    ],
    submit: [submitText, onSubmit, { enabled: upload.canSubmit }],
  });
}
