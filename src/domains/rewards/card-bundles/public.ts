export { type BundleBanner, BundleBanners } from './banner';
