export { drawerShown, entryClick } from './entry-tag';
