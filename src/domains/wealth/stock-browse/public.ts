export { MarketsProvider } from './markets-provider';
export { browseText } from './texts';
