/** What the phone itself shows over the page. */

export const element = <Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
): HTMLElementTagNameMap[Tag] => Object.assign(document.createElement(tag), properties);

/** Answers with the button that the customer took: empty when the Escape key closed the sheet. */
export function showSheet(title: string, content: readonly Node[], buttons: readonly string[]) {
  const sheet = element('dialog', { className: 'card', ariaLabel: title });
  sheet.style.border = 'none';
  const form = element('form', { method: 'dialog', className: 'page-body' });
  form.append(
    element('h2', { textContent: title }),
    ...content,
    // Only the first goes on with what was entered: whoever cancels may leave it wrong.
    ...buttons.map((value, index) =>
      element('button', {
        className: 'button button-quiet',
        value,
        textContent: value,
        formNoValidate: index > 0,
      }),
    ),
  );
  sheet.append(form);
  // The phone's back button is meant for what lies on top: the page does not hear of it.
  sheet.addEventListener('keydown', (event) => {
    if (event.key !== 'F2') return;
    event.stopPropagation();
    sheet.close();
  });
  document.body.append(sheet);
  sheet.showModal();
  return new Promise<string>((resolve) => {
    sheet.addEventListener('close', () => {
      sheet.remove();
      resolve(sheet.returnValue);
    });
  });
}

/** A word over the page for a moment. It takes no taps. */
export function announce(text: string): void {
  const word = element('p', { className: 'card', role: 'status', textContent: text });
  word.style.cssText =
    'position: fixed; inset: auto 1rem 5rem; z-index: 9999; padding: 1rem; text-align: center; pointer-events: none';
  document.body.append(word);
  setTimeout(() => word.remove(), 3000);
}

let waiting: HTMLElement | undefined;

/** The phone's sign that something is on its way. What lies below takes no taps meanwhile, and keeps the focus. */
export function showWaiting(isShown: boolean): void {
  waiting?.remove();
  waiting = undefined;
  if (!isShown) return;
  waiting = element('div', { className: 'phone-waiting' });
  waiting.style.cssText =
    'position: fixed; inset: 0; z-index: 9999; display: grid; place-content: center; color: var(--action)';
  // On a ground of its own: the page may have its own sign below.
  const sign = element('p', { className: 'card' });
  sign.style.cssText = 'display: grid; padding: 1rem';
  sign.append(element('span', { className: 'spinner', role: 'status', ariaLabel: 'Please wait' }));
  waiting.append(sign);
  // Over the sheets of the page, below which it would take no taps, and under the phone's own.
  (Array.from(document.querySelectorAll('dialog:modal:not(.card)')).at(-1) ?? document.body).append(waiting);
}

const harmless = /^(https?:|blob:|data:application\/pdf[;,])/;

/**
 * The customer opens the address in a tab of its own. A tab that the phone opened unasked, the browser might
 * block. Addresses that could run script are refused.
 */
export function linkTo(address: string, label = 'Open'): HTMLAnchorElement {
  const { href } = new URL(address, document.baseURI);
  if (!harmless.test(href)) throw new Error(`The phone does not open ${href}`);
  const link = element('a', { className: 'button', href, textContent: label });
  // Browsers save such an address, but never show it as a page.
  if (href.startsWith('data:')) link.download = 'document.pdf';
  else Object.assign(link, { target: '_blank', rel: 'noopener noreferrer' });
  return link;
}

export const showPage = (title: string, address: string): Promise<string> =>
  showSheet(title || 'Web site', [linkTo(address)], ['Close']);

/**
 * A page of our own site in a web view inside the app. Answers with the address on which it has ended: the one that
 * brings what the app waits for closes it, or else the customer does.
 */
export async function browse(title: string, address: string, brings: (address: string) => boolean) {
  let url = new URL(address, document.baseURI).href;
  const view = element('iframe', { src: url, title });
  view.style.cssText = 'width: 100%; height: 24rem; border: 0';
  view.addEventListener('load', () => {
    url = view.contentWindow?.location.href ?? url;
    if (brings(url)) view.closest('dialog')?.close();
    // Where the customer goes in a web view is no part of the app's history.
    for (const link of view.contentDocument?.links ?? [])
      link.onclick = () => {
        view.contentWindow?.location.replace(link.href);
        return false;
      };
  });
  await showSheet(title, [view], ['Close']);
  return url;
}
