/** Other screens show the latest insights, too. */
export { type Insight, Insights } from './insights';
export { loadTexts as loadInsightTexts } from './texts';
