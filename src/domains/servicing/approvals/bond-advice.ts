import type { LumoraPages } from '#core/app/lumora-pages';

/**
 * Bonds are decided on elsewhere, and the way back from there leads here. No address of ours stands for them: it would
 * hand over again to whoever comes back.
 */
export const openBondAdvice = (pages: LumoraPages): void =>
  pages.leadOn('LUMORA_EBONDS_ADVISORY', { entranceParams: 1 });
