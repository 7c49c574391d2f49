/** The words that come with the money. */
import { maskContactEmail } from '#base/text';
import { listedOrNone } from '#base/told';
import { KT } from '#legacy/record/record';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { showOptions } from '#legacy/runtime/pickers/options';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { cover } from '#legacy/runtime/steps/steps';
import { bind } from '#legacy/toolkit/elements';
import { addressField, entered } from '../fields';
import { type Message, page } from '../road';
import { texts } from '../texts';
import { draft, ids, setUpStep } from './draft';
import renderMessage from './message.hbs';

const [address, subject, body] = [
  'email-msg-feild-mask-txt',
  'email-sub-feild-txt',
  'email-textarea-feild-txt',
] as const;

/**
 * Made anew at each call. An empty text of the market counts as none, so that the standard subject
 * or message of these pages steps in for it.
 */
export const standardMessage = (): Message => ({
  MailSubject: KT.getpopMnyEmailSub() || texts.standardSubject,
  MailMsg: KT.getpopMnyEmailTxt() || texts.standardMessage,
});

/** Money that goes by e-mail always comes with a few words. */
export function takeMessage(chosen?: Message): void {
  draft().message = chosen;
  // The draft holds the whole message, the picker only its subject. Without a message both are
  // emptied together, so that they can't disagree.
  setPicked(ids.message, chosen?.MailSubject ?? '');
}

/**
 * Empty while no contact is chosen, so the callers needn't check for one.
 */
const addresses = () => draft().contact?.addresses ?? [];

/** With an account for its target, the money can also come without, and the message goes where the customer says. */
export function editMessage(): void {
  // A message that was already taken is edited further. Only where there is none does the standard
  // one fill the fields.
  const { message = standardMessage(), target } = draft();
  const isToAccount = target?.type === 'account';
  const text = (id: string, label: string, value: string, maxlength: number) => ({
    id,
    label,
    input: { value, maxlength, autocomplete: 'off' },
  });
  // The address comes first, and only for an account: the one kept with the message, or else the
  // first that the contact has.
  const fields = [
    ...(isToAccount ? [addressField(address, texts.emailAddress, message.emailId ?? addresses()[0])] : []),
    text(subject, texts.subject, message.MailSubject, 60),
    text(body, texts.message, message.MailMsg, 140),
  ];
  // With a single address there is nothing to pick from, so the list is offered from two on.
  const hasOthers = isToAccount && addresses().length > 1;
  showSteps(page, renderMessage({ fields, hasOthers, isToAccount }));
  cover(address);
  // What stands there already may do.
  fieldWithId(subject)?.dispatchEvent(new Event('input', { bubbles: true }));
}

function emailListSelected(): void {
  // Only the label is masked. The value stays whole, as it is what goes into the field.
  const options = addresses().map((value) => ({ value, label: maskContactEmail(value) }));
  const take = ({ value }: { readonly value: string }) => {
    setPicked(address, value);
    cover(address);
  };
  showOptions({ title: texts.emailAddress, options, take });
}

function chooseOurs(): void {
  showOptions({
    title: texts.ourMessages,
    options: listedOrNone('MailId', draft().setUp.emailMsgList).map(
      ({ MailId: value, MailSubject: label = '', MailMsg: note }) => ({ value, label, note }),
    ),
    // This fills the fields and leaves the draft alone: the message counts only once the customer
    // taps done, and he can still change the words.
    take({ label, note = '' }) {
      setPicked(subject, label);
      setPicked(body, note);
    },
  });
}

function leaveWith(message?: Message): void {
  takeMessage(message);
  goToStep(setUpStep, 'reverse');
}

// An empty address is kept as undefined, not as an empty text. The ?? in editMessage would let an
// empty text through, and the contact's first address would not be offered the next time.
bind(document, {
  'tap #email-drop-down': emailListSelected,
  'tap #popmny-our-messages': chooseOurs,
  'tap #popmny-no-message': () => leaveWith(),
  'tap #popmny-email-done': () =>
    leaveWith({
      MailSubject: entered(subject),
      MailMsg: entered(body),
      emailId: entered(address) || undefined,
    }),
});
