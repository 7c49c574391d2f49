/*
 * Shows a fund's head and its assets, and opens the other chapters on one bottom sheet that all
 * rows share. Three fields steer that sheet: the drawer gives its heading and tabs, the section
 * its chapter, and a flag whether it is up. A tap on a row sets all three, while a tap on a tab
 * changes just the section. Closing the sheet resets the flag alone, so drawer and section keep
 * their last values until another row is tapped. The purchase bar stands below the page body, and
 * appears with the loaded fund.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { drawerTitles, type Section, titles } from '../facts';
import { openedFund } from '../opened-fund';
import { FundDocuments } from '../parts/fund-documents';
import { FundFacts } from '../parts/fund-facts';
import { FundHead } from '../parts/fund-head';
import { SelectFund } from '../parts/select-fund';
import { fundTags } from '../tags';
import { loadTexts } from '../texts';

/** What a sheet shows: one chapter, or several to choose from. */
interface Drawer {
  /**
   * Key of the heading in drawerTitles. The template also tracks the rows by it, so it has to be
   * unique among the drawers.
   */
  readonly title: keyof typeof drawerTitles;
  /**
   * More than one brings up tabs, in this order. None at all makes the sheet show the documents
   * instead of a chapter.
   */
  readonly sections: readonly Section[];
}

/**
 * The rows appear in this order. If 'risk' stops being the first section of 'exposure', the tag in
 * open has to change with it, as it names that view outright.
 */
const drawers: readonly Drawer[] = [
  { title: 'returns', sections: ['returns'] },
  { title: 'keyFacts', sections: ['keyFacts'] },
  { title: 'holdings', sections: ['holdings'] },
  { title: 'exposure', sections: ['risk', 'sectors', 'regions'] },
  { title: 'documents', sections: [] },
];

/** A fund in digital wealth: in short, with the rest on sheets. */
@Component({
  selector: 'fund-detail-krq',
  imports: [AsyncPipe, controls, FundDocuments, FundFacts, FundHead, SelectFund, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Fund" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (fund.value; as fund) {
            <section class="card">
              <fund-head [fund]="fund" [words]="{ Txt_AnnualPerf_Perc: texts.Txt_AnnualReturn_Perc }" />
            </section>
            <card-section [title]="texts.Txt_AssetBrkDwn_Title">
              <fund-facts section="assets" [fund]="fund" />
            </card-section>
            <div class="card">
              @for (one of drawers; track one.title) {
                <button type="button" list-row (click)="open(one)">
                  {{ texts[drawerTitles[one.title]] }}
                </button>
              }
            </div>
            <zorv-bottomsheet [status]="isOpen" (resetContent)="isOpen = false">
              <h2>{{ texts[drawerTitles[drawer.title]] }}</h2>
              @if (drawer.title === 'returns') {
                <fund-head [fund]="fund" />
              }
              @if (drawer.sections.length > 1) {
                <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts[drawerTitles[drawer.title]]">
                  @for (one of drawer.sections; track one) {
                    <button
                      type="button"
                      role="tab"
                      [attr.aria-selected]="one === section"
                      (click)="exposureMenuClick(one)"
                    >
                      {{ texts[titles[one]] }}
                    </button>
                  }
                </lumora-uiux-tab-list>
              }
              @if (section) {
                <fund-facts [fund]="fund" [section]="section" />
              } @else {
                <div><fund-documents [fund]="fund" /></div>
              }
            </zorv-bottomsheet>
          } @else {
            <loading-state [of]="fund" [failure]="texts.Err_LoadFund" />
          }
        </main>
        @if (fund.value; as fund) {
          <select-fund [fund]="fund" />
        }
      </zorv-page>
    }
  `,
})
export class FundDetailKrqComponent {
  private readonly tags = fundTags();
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('portfolio_trade_350');
  protected readonly drawerTitles = drawerTitles;
  protected readonly titles = titles;
  protected readonly fund = openedFund();
  protected readonly drawers = drawers;
  protected isOpen = false;
  /**
   * The sheet's content reads the drawer's title even before a row has been tapped, so there must
   * be one from the start.
   */
  protected drawer: Drawer = drawers[0] as Drawer;
  protected section?: Section;

  protected open(drawer: Drawer): void {
    this.drawer = drawer;
    this.isOpen = true;
    // Takes the first section: 'risk' for the exposure drawer, undefined for the documents. That
    // undefined matters, since without it the documents row would still show the chapter opened
    // before.
    [this.section] = drawer.sections;
    // The first tab is shown without a tap of its own, so its view is counted here. The views
    // after it are counted by exposureMenuClick.
    if (drawer.title === 'exposure') this.tags.openExposure('risk');
  }

  /**
   * Tabs appear for drawers with several sections, and 'exposure' is the one such drawer. A second
   * drawer with tabs would have its views counted as exposure too.
   */
  protected exposureMenuClick(section: Section): void {
    this.section = section;
    this.tags.openExposure(section);
  }
}
