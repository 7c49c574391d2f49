import type { ContentService } from '#core/texts/content-service';

/** Fetches the sign-on screen and its texts ahead of their use. What fails now is asked for again then. */
export function prepareSignOn(content: ContentService): void {
  import('./screens/sign-on').catch(() => {});
  content.loadModules({ moduleName: 'signon' });
}
