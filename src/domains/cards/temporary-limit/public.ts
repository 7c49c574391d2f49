export { entryClick } from './entry-tag';
