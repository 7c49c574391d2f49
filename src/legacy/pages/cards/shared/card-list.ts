/**
 * `{{> card-list rows}}` lists cards of which the customer chooses one: its button tells the place in the list as
 * `data-card`. `{{> card-row row}}` is one without a button. A row is what `accountView` makes of the card, with a `note`
 * below it or none.
 */
import { addTemplates } from '#legacy/toolkit/templates';
import renderList from './card-list.hbs';
import renderRow from './card-row.hbs';
import './card-list.css';

addTemplates({ 'card-list': renderList, 'card-row': renderRow });
