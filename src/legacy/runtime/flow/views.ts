import type { PageAddress } from '#bank/calls';
import type { FormReply, Transition } from '#base/flow';
import { nextPage } from '#base/next-page';
import { perSession } from '#base/session';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { findTemplate, type Rendered, showMarkup } from '../../toolkit/templates';
import type { Direction, Transition as Movement } from '../../toolkit/transitions';
import { noAnswer, reported } from '../calls/failure';
import { getText } from '../calls/request';
import { callTiming, commonLogger } from '../log/log';
import { unblockUI } from '../page/loader';

interface Opening {
  readonly transition?: Movement;
  readonly direction?: Direction;
}

/**
 * Fetches a page by its address below the context root, such as "QVJ/signon/signon.action", puts it into the
 * document and shows it. When it doesn't come, the document hears "pagechangefailed". Nobody hears of it once the
 * customer is led elsewhere.
 */
export const openPage = (address: PageAddress, opening?: Opening): Promise<void> =>
  reported(fetchPage(address, opening));

async function fetchPage(address: string, opening?: Opening): Promise<void> {
  const url = new URL(`/${KT.getContextRoot()}/${address}`, location.href);
  url.searchParams.set('viewmode', 'page');
  const { scope } = nextPage;
  // Whoever has covered the page until then doesn't hear of it, either.
  const isOver = scope.onEnd(unblockUI);
  const markup = await getText(url.href, { scope })
    .finally(isOver)
    .then((text) => {
      if (isCut(text)) throw noAnswer('broken');
      return text;
    })
    .catch((failure: unknown) => {
      document.dispatchEvent(new Event('pagechangefailed'));
      throw failure;
    });
  // The bank's templates have rendered it.
  pages.change(addPage(markup as Rendered) ?? address, opening);
}

/** The line has broken in the middle of the page. */
const isCut = (markup: string) => markup.split(/<div\b/i).length > markup.split(/<\/div>/i).length;

/** Puts a page into the document, in place of the one with its id. */
function addPage(markup: Rendered): string | undefined {
  const holder = document.createElement('div');
  showMarkup(holder, markup);
  const page = holder.querySelector("[data-role='page']");
  if (!page) return undefined;
  const old = document.getElementById(page.id);
  if (old) pages.remove(old);
  // Before the one that leaves: both may have fields of the same id, and the first counts.
  document.body.prepend(page);
  return page.id;
}

/** Pages that keep the deep link that brought the customer here: he has still to sign on. */
const onTheWay: ReadonlySet<string> = new Set([
  'kettro-SignOn',
  'kettro-mfa',
  'kettro-otpAuthenticate',
  'kettro-mcinform',
]);

const replies = perSession(() => new WeakMap<Element, FormReply>());

/** The reply that has led to the page with this id, for pages that go on with another family's flow. */
export function replyBehind(id: string): FormReply | undefined {
  const page = document.getElementById(id);
  return page ? replies().get(page) : undefined;
}

const nothing: FormReply = { status: 'success', errorCode: '0000' };

/** For a page that comes with a reply, or without one: it needn't be named there, and may show already. */
export function showPage(id: string, reply = nothing): void {
  if (pages.activePage?.id !== id)
    showView({ name: id, view: id, animation: 'slide' }, reply, { isPopup: false });
}

interface Showing {
  /** It comes up within the current page. */
  readonly isPopup: boolean;
  readonly movement?: Movement | '';
  /** Whoever has asked draws the reply: a view without a page of its own is a step or a sheet of his. */
  readonly isDrawn?: boolean;
}

/** Shows where a reply leads. */
export function showView(
  { view, viewType, templates = [], animation, direction }: Transition,
  reply: FormReply,
  { isPopup, movement, isDrawn }: Showing,
): void {
  commonLogger(`Template view rendering started : ${view}`);
  const end = callTiming.startTemplate(view);
  const renderPage = findTemplate(view);
  if (renderPage && !document.getElementById(view)) addPage(renderPage(reply));
  const page = document.getElementById(view);
  if (page) replies().set(page, reply);
  for (const { name, target } of templates) {
    const element = document.getElementById(target);
    const render = findTemplate(name);
    if (element && render) showMarkup(element, render(reply));
    else console.warn(`The template "${name}" or its place "${target}" is missing.`);
  }
  end();
  if (isDrawn && !page?.matches("[data-role='page']")) return;
  if (!isPopup && viewType !== 'popup') {
    pages.change(view, {
      transition: movement || animation,
      direction: window.pageReverse ? 'reverse' : direction,
    });
    window.pageReverse = false;
  }
  // Whoever hears of the page's arrival may still want to know what brought the customer.
  if (KT.DeepLinkParams && !onTheWay.has(view)) KT.deeplink.clearDeepParms();
}
