import { bindMenu } from '#legacy/runtime/navigation/menu';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { Sandbox } from '#legacy/runtime/page/hub';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { accountView } from '#legacy/runtime/profile/account-list';
import { type CustomerProfile, customerProfile, profileChanged } from '#legacy/runtime/profile/profile';
import { asRefreshAjax } from '#legacy/runtime/profile/refresh';
import { sessionState } from '#legacy/runtime/session/state';
import { startSession } from '#legacy/runtime/session/timer';
import { bind } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import render from './home.hbs';
import { texts } from './texts';

/** Shows the customer's accounts in the page, now and after every change. */
export function fill(page: HTMLElement): void {
  const draw = () => showMarkup(page, render(view(customerProfile())));
  const load = () => takeOver().catch(() => showMarkup(page, render({ hasFailed: true })));

  const hub = new Sandbox();
  hub.startListening({ [profileChanged]: draw });
  page.addEventListener('pageremove', () => hub.stopListening());
  bind(page, { 'tap [data-again]': () => void load() });
  bindMenu(page.id);

  if (customerProfile() && sessionState.getSessionEnabled()) draw();
  else void load();
}

/** Customers who signed on in the container come here without a profile or a session of the legacy pages. */
async function takeOver(): Promise<void> {
  blockPage();
  try {
    const reply = await asRefreshAjax();
    if (reply.status === 'success') startSession(reply);
    else await goToSignonPage();
  } finally {
    unblockUI();
  }
}

const titles: Readonly<Record<string, string>> = { '1': texts.accounts, '4': texts.cards };

const view = ({ welcomeMessage, accountClusters = [] }: CustomerProfile = {}) => ({
  name: welcomeMessage?.userName,
  groups: accountClusters.map(({ catagoryCode, objAccountInfoTab = [] }) => ({
    title: titles[catagoryCode] ?? texts.moreAccounts,
    accounts: objAccountInfoTab.map(accountView),
  })),
});
