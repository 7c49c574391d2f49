export { averageOf, drawerTitles, factsIn, type Section, titles } from './facts';
export { courseSince, type Period, periods } from './history';
export { FundDocuments } from './parts/fund-documents';
export { FundFacts } from './parts/fund-facts';
export { FundHead } from './parts/fund-head';
export { FundNavChartComponent } from './parts/nav-chart';
export { obstacleTexts, obstacleTo } from './suitability';
export { default as fundDetailTexts } from './texts/mutualfund.en.json';
