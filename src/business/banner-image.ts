import type { CommonService } from '#core/market/common-service';

/** A picture at the top of a page, by the name that the market's texts give. The desktop site has its pictures itself. */
export const bannerImage = (common: CommonService, file: string, alt: string) => ({
  imgSrc: common.isDesktop ? file : common.getServerAsset(`images/${file}`),
  a11yUIUXAria: { imgSrc: { alt } },
});
