import type { PageDocument } from '#core/domains/page';
import {
  block,
  call,
  close,
  enter,
  into,
  open,
  type PageId,
  provider,
  sheet,
  type Step,
  stay,
  tagged,
  ways,
} from '#lumora/builders';
import { a11yHidden } from '#lumora/providers/a11y';

const drawer = provider('WealthErrorDrawer');

/**
 * A road's drawer for its errors. The road's provider says what it shows, as "lvqCommonErrorPageStartTask", and opens
 * it. Its buttons, and closing it, may lead to these pages. Opened by its address, it leads to `start`.
 */
export function errorDrawer(start: Step, pages: readonly PageId[]): PageDocument {
  const extendsConfig: Readonly<Record<string, Step>> = Object.fromEntries(
    pages.map((page) => [page, open(page)]),
  );
  const press = tagged(
    drawer.getCommonErrorCTASiteCatalyst,
    call(drawer.onCommonBtnClick, { next: stay, closed: close() }, { extendsConfig }),
  );
  const inTheMiddle = { layoutVariation: 'centre', textValueVariation: 'base-neutral' };
  return sheet({
    titleFrom: drawer.title,
    header: { hideBSHeader: true },
    entry: call(drawer.getCommonErrorPagePageStartSubject, { shown: enter, none: start }),
    onBack: call(drawer.closeCommonErrorPage, { closed: close() }, { extendsConfig }),
    blocks: [
      // The header says the title to screen readers.
      block('v2-headline', {
        from: into('title', drawer.title),
        set: { icon: 'c-warning', tone: 'negative', a11yAria: a11yHidden },
      }),
      block('v2-label-icon-group', { from: into('textValue', drawer.message), set: inTheMiddle }),
      ways(drawer.links, press),
    ],
    footer: [
      block('v2-action-button-list', {
        from: into('buttons', drawer.buttonsInLine),
        on: { actionClicked: press },
      }),
      block('v2-action-button-list', {
        from: into('buttons', drawer.buttonsInColumn),
        set: { layoutVariation: 'stacked' },
        on: { actionClicked: press },
      }),
    ],
  });
}
