/** All that page documents are written with; `docs/pages.md` shows how. What they give is plain data. */
export { accordion, block, group, section } from './builders/blocks';
export { asSheet, header, page, ruling, sheet, wayOut } from './builders/page';
export * from './builders/parts';
export { type Methods, provider } from './builders/provider';
export * from './builders/shapes';
export { fixed, fromStore, inherited, into } from './builders/sources';
export * from './builders/steps';
export { click, cta, dataLayer, event, milestone, pageView, siteOf, withoutEvent } from './builders/tags';
export { repeater, tabs } from './builders/views';
export { namedBy, textsIn, withCountryCode } from './metadata/placeholders';
export { waitingFor } from './widgets/core/loading';
