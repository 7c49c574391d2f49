import { addTemplates } from '../../toolkit/templates';
import renderFailed from './failed.hbs';

/** `{{> failed text=(say "notLoaded")}}` stands in place of what has not come. The page hears its button by `data-again`. */
addTemplates({ failed: renderFailed });

export { renderFailed };
