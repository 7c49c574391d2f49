/** The phone's one screen of its own: the customer's balances, a way into every feature, and the way out. */
import { Scope } from '#base/scope';
import { session } from '#base/session';
import { settings } from '#base/settings';
import type { Way } from '../../way';
import { type Customer, findAlert, findCustomer, signOffAtBank } from '../bank';
import { receiveAlert } from '../inbox';
import { follow, type Link, signOnLink } from '../links';
import { nativeScreens } from '../screens';
import { looksForOffers, passShops } from '../offers';
import { element } from '../sheet';
import { balances, button, holder, waysByGroup } from './parts';
import styles from './sheet.css?inline';

export interface Wish {
  /** A page waits behind the sheet. */
  readonly mayClose?: boolean;
  /** A screen that only a real phone has, by its id. */
  readonly screen?: string;
  /** The sheet shows in place of something that could not be opened. */
  readonly hasFailed?: boolean;
}

const failure = "That didn't work. Check your connection and try again.";

let shown: HomeSheet | undefined;

export function show(wish: Wish): void {
  hide();
  shown = new HomeSheet(wish);
}

export const hide = (): void => shown?.remove();

// A session that runs out behind the sheet takes the balances along. Who has ended it leads the customer on.
session.onEveryEnd(({ reason }) => (reason === 'timeOut' || reason === 'endedByBank') && hide());

/** Made anew each time, so that it keeps nothing of a customer. */
class HomeSheet {
  private readonly dialog = element('dialog', { className: 'phone-home', ariaLabel: "Phone's home" });
  private readonly scope = new Scope();
  private readonly top = holder('header', '');
  private readonly word = element('p', { className: 'notice', role: 'alert', hidden: true });
  private readonly content = holder('div', 'page-body');

  constructor(private readonly wish: Wish) {
    const { dialog } = this;
    dialog.tabIndex = -1;
    dialog.append(element('style', { textContent: styles }), this.top, this.word, this.content);
    // The browser closes it for Escape, whatever the sheet says.
    dialog.addEventListener('close', () => (wish.mayClose ? this.remove() : this.rise()));
    dialog.addEventListener('keydown', (event) => {
      // The back button is the phone's own while the sheet shows.
      event.stopPropagation();
      if (event.key === 'F2' && wish.mayClose) this.remove();
    });
    document.body.append(dialog);
    this.drawTop('Quenlo');
    this.rise();
    if (wish.hasFailed) this.say(failure);
    void this.load();
  }

  remove(): void {
    this.scope.end();
    this.dialog.remove();
    if (shown === this) shown = undefined;
  }

  private rise(): void {
    if (!this.dialog.isConnected) return;
    this.dialog.showModal();
    this.dialog.focus();
  }

  private async load(): Promise<void> {
    try {
      const ways = fetch('/stand-in/ways').then((response) => response.json() as Promise<Way[]>);
      this.draw(...(await Promise.all([findCustomer(), ways, looksForOffers(), findAlert()])));
    } catch {
      this.say("We can't reach the bank. Check your connection and try again.");
      this.content.replaceChildren(button('Try again', 'button', () => show(this.wish)));
    }
  }

  private draw(
    customer: Customer | undefined,
    ways: readonly Way[],
    mayPassShops: boolean,
    alert: object | undefined,
  ): void {
    const open = (link: Link) => void this.leave(() => follow(link));
    const signOff = () => void this.leave(() => signOffAtBank().then(() => follow(signOnLink)));
    if (customer)
      this.drawTop(customer.profile.welcomeMessage?.userName ?? '', button('Sign off', '', signOff));
    else
      this.drawTop(
        'Welcome to Quenlo',
        button('Sign on', '', () => open(signOnLink)),
      );

    // No page counts the time while the phone has the screen.
    if (customer && !this.wish.mayClose) this.scope.after(settings.services.sessionTimeout, signOff);

    const offered = ways
      .filter(({ visitor }) => !(customer && visitor === 'only'))
      .filter(({ isLegacy }) => !(isLegacy && window.wkbinary));
    const sections = waysByGroup(offered, open);
    this.content.replaceChildren(...(customer ? [balances(customer)] : []), ...sections.values());
    if (!window.wkbinary) {
      if (mayPassShops) this.offer('Walk past some shops', passShops);
      if (alert) this.offer('Receive your latest alert', receiveAlert);
    }

    const { screen } = this.wish;
    if (!screen) return;
    const group = nativeScreens[screen];
    const section = group && sections.get(group);
    if (section) section.scrollIntoView();
    else this.say(`A real phone shows its own screen "${screen}" here.`);
  }

  /** What else can happen to him and his phone. */
  private offer(label: string, happen: () => Promise<void>): void {
    this.content.append(button(label, 'button button-quiet', () => void this.leave(happen)));
  }

  private drawTop(title: string, ...actions: readonly HTMLElement[]): void {
    const close = this.wish.mayClose ? [button('Close', '', () => this.remove())] : [];
    this.top.replaceChildren(
      element('p', { textContent: "Phone's home" }),
      holder('div', '', ...actions, ...close),
      element('h1', { textContent: title }),
    );
  }

  /** The sheet stays until something else shows, and takes no second tap meanwhile. */
  private async leave(go: () => Promise<void>): Promise<void> {
    if (this.dialog.ariaBusy) return;
    this.dialog.ariaBusy = 'true';
    try {
      await go();
      this.remove();
    } catch {
      this.dialog.ariaBusy = null;
      this.say(failure);
    }
  }

  private say(text: string): void {
    this.word.textContent = text;
    this.word.hidden = false;
  }
}
