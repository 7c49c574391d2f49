/** What makes a report of a tag, with all rules for it. It comes with the first tag. */
export { action } from './action';
export { pageView } from './page-view';
