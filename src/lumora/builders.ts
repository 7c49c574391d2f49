/** All that page documents are written with; `docs/pages.md` shows how. What they give is plain data. */
export { accordion, block, group, section } from './builders/blocks';
export { page, sheet } from './builders/page';
export { provider } from './builders/provider';
export { fixed, fromStore, inherited } from './builders/sources';
export * from './builders/steps';
export { click, cta, milestone, pageView } from './builders/tags';
export { repeater, tabs } from './builders/views';
export { textsIn, withCountryCode } from './metadata/placeholders';
