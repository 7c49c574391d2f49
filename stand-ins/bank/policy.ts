import { settings } from '#base/settings';

const liveBanking = settings.liveBankingHosts.map((host) => ` https://${host}`).join('');

/**
 * Own files only but for the live channel's, and no evaluated script. Who may frame the pages is left to the pages
 * themselves, which break out of foreign frames.
 */
export const contentPolicy = (ownBlocks = ''): string =>
  [
    "default-src 'self'",
    `script-src 'self'${liveBanking} ${ownBlocks}`.trim(),
    "style-src 'self' 'unsafe-inline'",
    "img-src 'self' data: blob:",
    "object-src 'none'",
    "base-uri 'self'",
    "form-action 'self'",
  ].join('; ');
