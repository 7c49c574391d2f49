import { session } from '#base/session';
import { bindMenu } from '#legacy/runtime/navigation/menu';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { Sandbox } from '#legacy/runtime/page/hub';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { accountView } from '#legacy/runtime/profile/account-list';
import { type CustomerProfile, customerProfile, profileChanged } from '#legacy/runtime/profile/profile';
import { takeUpSession } from '#legacy/runtime/session/timer';
import { bind } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import render from './home.hbs';
import { texts } from './texts';

/** Shows the customer's accounts in the page, now and after every change. */
export function fill(page: HTMLElement): void {
  const draw = () => showMarkup(page, render(view(customerProfile())));
  const load = async () => {
    const isKnown = await holdPageFor(takeUpSession()).catch(() =>
      showMarkup(page, render({ hasFailed: true })),
    );
    if (isKnown === false) await goToSignonPage();
  };

  const shown = session.scope.child();
  page.addEventListener('pageremove', () => shown.end());
  new Sandbox().startListening(shown, { [profileChanged]: draw });
  bind(page, { 'tap [data-again]': () => void load() });
  bindMenu(page.id);

  if (customerProfile()) draw();
  void load();
}

const titles: Readonly<Record<string, string>> = {
  '1': texts.accounts,
  '2': texts.investments,
  '3': texts.loans,
  '4': texts.cards,
};

const view = ({ welcomeMessage, accountClusters = [] }: CustomerProfile = {}) => ({
  name: welcomeMessage?.userName,
  groups: accountClusters.map(({ catagoryCode, objAccountInfoTab = [] }) => ({
    title: titles[catagoryCode] ?? texts.moreAccounts,
    accounts: objAccountInfoTab.map(accountView),
  })),
});
