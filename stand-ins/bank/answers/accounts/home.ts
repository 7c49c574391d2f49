/*
 * Supplies the signed-on customer's start pages, the contact page, one unread notice and the
 * activation of a dormant card. Notices live in a map remembered for each customer:
 * customerMessage reads its first entry, and messageRead deletes from the same map. Activation
 * hands the status change to askForCode as a callback instead of making it directly.
 */
import { settings } from '#base/settings';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const { customerService, textTelephone } = settings.links;

const maintenance = {
  heading: 'We look after our systems',
  content: 'On Sunday from 2 to 4 in the morning the app is offline. Your cards work as always.',
};

/** What a customer has still to read, by its id. */
const messages = remember(
  ({ userId }: Customer) => new Map(userId === 'demo-accounts' ? [['maintenance', maintenance]] : []),
);

/** The first page of a signed-on customer. The page fills itself. */
export const home: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Dashboard',
      key: 'DASHBOARD',
      shows: 'Robin Sample',
      leave: [],
      markets: ['RU', 'PH'],
    },
    {
      group: 'Accounts',
      label: 'Your money',
      key: 'LUMORA_DASHBOARD',
      shows: 'Your money',
      leave: [],
      markets: ['RU', 'PH'],
    },
    {
      group: 'Accounts',
      label: 'Account summary',
      key: 'ACCOUNTSUMMARY',
      isLegacy: true,
      shows: 'Your accounts',
      leave: [],
      markets: ['RU', 'PH'],
    },
  ],
  pages: {
    accountSummary: {
      action: 'QXZ/as/menuRefresh.action',
      markup: () => '<div data-role="page" id="kettro-account-summary"></div>',
    },
    helpContent: { action: 'QXZ/as/helpContent.action', markup: showContacts },
    accountActivation: { action: 'QXZ/as/accountActivation.action' },
  },
  forms: {
    'accountActivation/ktro_accountSummary_activate': { activate: wakeCard },
    'accountSummary/customerMessage': {
      ''({ customer }) {
        // Maps keep the order of insertion, so the oldest notice comes first. With none left, the
        // answer is an empty object.
        const [unread] = messages(customer);
        return unread ? { messageId: unread[0], ...unread[1] } : {};
      },
    },
    'accountSummary/messageRead': {
      ''({ customer, fields }) {
        // The id is the map key that customerMessage has sent as messageId. Deleting a key that is
        // not there does nothing, so a repeated or missing id does no harm.
        messages(customer).delete(fields['messageId'] ?? '');
        return {};
      },
    },
  },
};

/**
 * This and wakeCard are named in home above, before their own lines. That works because function
 * declarations are hoisted; as const arrows they would fail while the module loads.
 */
function showContacts(): string {
  // Spaces are taken out of the link but stay in the visible number: "12 34" dials 1234.
  const call = (number: string) => `<a href="tel:${number.replaceAll(' ', '')}">${number}</a>`;
  return `
    <p>We are there for you day and night.</p>
    <dl class="facts">
      <div><dt>Accounts and cards</dt><dd>${call(customerService)}</dd></div>
      <div><dt>Text telephone</dt><dd>${call(textTelephone)}</dd></div>
    </dl>
    <p>Have you lost a card? Please call us at once, so that we can block it.</p>`;
}

function wakeCard(call: FormCall): object {
  const card = call.customer.books.account(call.fields['accountId']);
  // Checked before a code is asked for, so an active card does not cause a needless one.
  if (card.status !== 'dormant') throw new Refusal('NOT_DORMANT', 'This card is active already.');
  // The card stays dormant until this callback runs. It changes the account object from the books
  // directly, so there is no separate step for saving.
  return askForCode(call, () => {
    card.status = 'active';
    return {};
  });
}
