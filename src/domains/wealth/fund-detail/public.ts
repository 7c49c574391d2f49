export { FundDocuments } from './parts/fund-documents';
export { FundFacts } from './parts/fund-facts';
export { FundHead } from './parts/fund-head';
export { FundNavChartComponent } from './parts/nav-chart';
