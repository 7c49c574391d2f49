export { filterTierProducts, type KneProductEntry, KneService } from './kne-service';
export { KnownProducts } from './parts/known-products';
export { kneRoad, takeEntry } from './road';
