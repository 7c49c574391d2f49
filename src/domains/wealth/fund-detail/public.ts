export { FundNavChartComponent } from './parts/nav-chart';
