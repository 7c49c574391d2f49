/** Every widget by its `lib-ref`, which is its selector without "lumora-widget-basic-". */
export const widgets = {
  // Rows
  'v2-profile-template-001': () => import('./rows/profile-001-v2/profile-001-v2').then((m) => m.Profile001V2),
  'v2-value-icon-link': () =>
    import('./rows/value-icon-link-v2/value-icon-link-v2').then((m) => m.ValueIconLinkV2),
  'label-icon-group': () => import('./rows/label-icon-group/label-icon-group').then((m) => m.LabelIconGroup),
  'label-multiple-icon': () =>
    import('./rows/label-multiple-icon/label-multiple-icon').then((m) => m.LabelMultipleIcon),
  'mini-selector': () => import('./rows/mini-selector/mini-selector').then((m) => m.MiniSelector),
  'v2-image-link': () => import('./rows/mini-selector/mini-selector').then((m) => m.ImageLinkV2),
  'v2-label-multiple-icon': () =>
    import('./rows/label-multiple-icon/label-multiple-icon').then((m) => m.LabelMultipleIconV2),
  'v2-label-icon-group-001': () =>
    import('./rows/label-icon-group-001-v2/label-icon-group-001-v2').then((m) => m.LabelIconGroup001V2),
  'v2-label-icon-group-highlight': () =>
    import('./rows/label-icon-group-highlight-v2/label-icon-group-highlight-v2').then(
      (m) => m.LabelIconGroupHighlightV2
    ),
  'v2-label-icon-group-responsive': () =>
    import('./rows/label-icon-group-responsive-v2/label-icon-group-responsive-v2').then(
      (m) => m.LabelIconGroupResponsiveV2
    ),
  'v2-label-icon-group': () =>
    import('./rows/label-icon-group-v2/label-icon-group-v2').then((m) => m.LabelIconGroupV2),

  // Cells
  'basic-cell-template-001': () => import('./cells/cell-001/cell-001').then((m) => m.Cell001),
  'v2-basic-cell-template-001': () => import('./cells/cell-001/cell-001').then((m) => m.Cell001),
  // Two keys may lead to one class: this one and `v2-basic-cell-template-002` both load `Cell002`,
  // so its selector has to list `lumora-widget-basic-bct002` as well as
  // `lumora-widget-basic-v2-basic-cell-template-002`. The registry's test looks for the key's name
  // among the parts of the selector, so an alias added here alone fails it. Both loaders name the
  // same module, which is evaluated once, so either key gives the very same class. The key needs
  // no quotes because it is a valid identifier; one with a hyphen does.
  bct002: () => import('./cells/cell-002/cell-002').then((m) => m.Cell002),
  'v2-basic-cell-template-002': () => import('./cells/cell-002/cell-002').then((m) => m.Cell002),
  'v2-cell-template-002-option': () =>
    import('./cells/cell-002/cell-002-option').then((m) => m.Cell002Option),

  // Actions
  'v2-button': () => import('./actions/button-v2/button-v2').then((m) => m.ButtonV2),
  'abt-001': () =>
    import('./actions/action-button-001-v2/action-button-001-v2').then((m) => m.ActionButton001V2),
  'v2-action-button-template-002': () =>
    import('./actions/action-button-002-v2/action-button-002-v2').then((m) => m.ActionButton002V2),
  'v2-abt-005': () =>
    import('./actions/action-button-005-v2/action-button-005-v2').then((m) => m.ActionButton005V2),
  'action-button-list': () =>
    import('./actions/action-button-list/action-button-list').then((m) => m.ActionButtonList),
  'v2-action-button-list': () =>
    import('./actions/action-button-list/action-button-list').then((m) => m.ActionButtonList),
  'v2-icon-title-action': () =>
    import('./actions/icon-title-action-v2/icon-title-action-v2').then((m) => m.IconTitleActionV2),
  'icon-with-badge': () => import('./actions/icon-with-badge/icon-with-badge').then((m) => m.IconWithBadge),
  'notification-icon': () =>
    import('./actions/notification-icon/notification-icon').then((m) => m.NotificationIcon),
  'v2-action-button-template-001': () =>
    import('./actions/action-button-001-v2/action-button-001-v2').then((m) => m.ActionButton001V2),

  // Content
  'v2-headline': () => import('./content/headline-v2/headline-v2').then((m) => m.HeadlineV2),
  'v2-bottom-message': () =>
    import('./content/bottom-message-v2/bottom-message-v2').then((m) => m.BottomMessageV2),
  'v2-light-page': () => import('./content/light-page-v2/light-page-v2').then((m) => m.LightPageV2),
  'v2-see-more-panel': () =>
    import('./content/see-more-panel-v2/see-more-panel-v2').then((m) => m.SeeMorePanelV2),
  'content-template-001': () => import('./content/content-001/content-001').then((m) => m.Content001),
  'v2-content-template-001': () => import('./content/content-001/content-001').then((m) => m.Content001),
  'content-002': () => import('./content/content-002/content-002').then((m) => m.Content002),
  'anchor-temp-001': () => import('./content/anchor-001/anchor-001').then((m) => m.Anchor001),
  'tooltip-template-001': () => import('./content/tooltip-001/tooltip-001').then((m) => m.Tooltip001),
  'intro-page': () => import('./content/intro-page/intro-page').then((m) => m.IntroPage),
  'intro-page-footer': () => import('./content/intro-page/intro-page').then((m) => m.IntroPage),
  'v2-intro-pg': () => import('./content/intro-page/intro-page').then((m) => m.IntroPage),
  'v2-stories': () => import('./content/stories-v2/stories-v2').then((m) => m.StoriesV2),
  'v2-stories-background': () =>
    import('./content/stories-v2/stories-background-v2').then((m) => m.StoriesBackgroundV2),

  // Cards
  'v2-account-header-card': () =>
    import('./cards/account-header-card-v2/account-header-card-v2').then((m) => m.AccountHeaderCardV2),
  'v2-account-selector-template-001': () =>
    import('./cards/account-selector-001-v2/account-selector-001-v2').then((m) => m.AccountSelector001V2),
  'dp-acc-sltr': () =>
    import('./cards/deposit-account-selector/deposit-account-selector').then((m) => m.DepositAccountSelector),
  'v2-deopsite-account-selector': () =>
    import('./cards/deposit-account-selector/deposit-account-selector').then((m) => m.DepositAccountSelector),
  'evt-sltr-001': () => import('./cards/event-selector/event-selector').then((m) => m.EventSelector),
  'voucher-card': () => import('./cards/voucher-card/voucher-card').then((m) => m.VoucherCard),
  'image-label-group': () =>
    import('./cards/image-label-group-v2/image-label-group-v2').then((m) => m.ImageLabelGroupV2),
  'v2-image-label-group': () =>
    import('./cards/image-label-group-v2/image-label-group-v2').then((m) => m.ImageLabelGroupV2),
  'v2-flash-card': () => import('./cards/flash-card-v2/flash-card-v2').then((m) => m.FlashCardV2),
  'v2-flash-card-list': () =>
    import('./cards/flash-card-list-v2/flash-card-list-v2').then((m) => m.FlashCardListV2),
  'v2-voucher-card': () => import('./cards/voucher-card-v2/voucher-card-v2').then((m) => m.VoucherCardV2),
  'v2-zmv-swiper-details': () =>
    import('./cards/swiper-details-v2/swiper-details-v2').then((m) => m.SwiperDetailsV2),
  'v2-card-benefits-tile': () =>
    import('./cards/card-benefits-tile-v2/card-benefits-tile-v2').then((m) => m.CardBenefitsTileV2),
  'rewards-tile': () => import('./cards/rewards-tile/rewards-tile').then((m) => m.RewardsTile),
  'v2-rewards-tile': () => import('./cards/rewards-tile/rewards-tile').then((m) => m.RewardsTile),
  'rewards-banner': () => import('./cards/rewards-banner/rewards-banner').then((m) => m.RewardsBanner),
  'v2-rewards-banner': () => import('./cards/rewards-banner/rewards-banner').then((m) => m.RewardsBanner),
  'basic-rewards-task': () => import('./cards/rewards-task/rewards-task').then((m) => m.RewardsTask),
  'get-cash-card': () => import('./cards/get-cash-card/get-cash-card').then((m) => m.GetCashCard),
  'image-value-tile': () => import('./cards/image-value-tile/image-value-tile').then((m) => m.ImageValueTile),

  // Lists
  'v2-acc-list': () => import('./lists/accordion-list-v2/accordion-list-v2').then((m) => m.AccordionListV2),
  'dynamic-text-icon-list': () =>
    import('./lists/dynamic-text-icon-list/dynamic-text-icon-list').then((m) => m.DynamicTextIconList),
  'v2-dynamic-text-icon-list': () =>
    import('./lists/dynamic-text-icon-list/dynamic-text-icon-list').then((m) => m.DynamicTextIconList),
  'v2-grid-rows': () => import('./lists/grid-rows-v2/grid-rows-v2').then((m) => m.GridRowsV2),
  'v2-label-icon-group-repeater': () =>
    import('./lists/label-icon-group-repeater-v2/label-icon-group-repeater-v2').then(
      (m) => m.LabelIconGroupRepeaterV2
    ),
  'v2-list-item': () => import('./lists/list-item-v2/list-item-v2').then((m) => m.ListItemV2),
  'product-holdings': () =>
    import('./lists/product-holdings/product-holdings').then((m) => m.ProductHoldings),
  'v2-sectioned-table': () =>
    import('./lists/sectioned-table-v2/sectioned-table-v2').then((m) => m.SectionedTableV2),
  // A `v2-` prefix does not tell whether two widgets differ. `table` and `v2-table` load one
  // module but take different exports from it, `Table` and `TableV2`, while `rewards-tile` and
  // `v2-rewards-tile` both end at `RewardsTile`. Look at the class in `then` before treating two
  // keys as equal. The `import()` runs only when the entry is called, so reading the registry
  // loads no widget. The caller gets a promise of the class, and a load that fails rejects that
  // promise, as nothing is caught here.
  table: () => import('./lists/table/table').then((m) => m.Table),
  'v2-table': () => import('./lists/table/table').then((m) => m.TableV2),
  'v2-account-list': () => import('./lists/account-list-v2/account-list-v2').then((m) => m.AccountListV2),
  'v2-label-icon-group-list': () =>
    import('./lists/label-icon-group-list-v2/label-icon-group-list-v2').then((m) => m.LabelIconGroupListV2),
  'v2-label-icon-group-list-001': () =>
    import('./lists/grouped-lists-v2/grouped-lists-v2').then((m) => m.LabelIconGroupList001V2),
  'v2-label-icon-group-list-002': () =>
    import('./lists/grouped-lists-v2/grouped-lists-v2').then((m) => m.LabelIconGroupList002V2),

  // Choices
  'v2-option-picker': () =>
    import('./choices/option-picker-v2/option-picker-v2').then((m) => m.OptionPickerV2),
  'button-group': () => import('./choices/button-group/button-group-widget').then((m) => m.ButtonGroupWidget),
  'second-level-dropdown': () =>
    import('./choices/second-level-dropdown/second-level-dropdown').then((m) => m.SecondLevelDropdown),
  'checkbox-group': () => import('./choices/checkbox-group/checkbox-group').then((m) => m.CheckboxGroup),
  'v2-account-details-checkbox-group': () =>
    import('./choices/account-details-checkbox-group-v2/account-details-checkbox-group-v2').then(
      (m) => m.AccountDetailsCheckboxGroupV2
    ),
  'v2-checkbox-bundle': () =>
    import('./choices/checkbox-bundle-v2/checkbox-bundle-v2').then((m) => m.CheckboxBundleV2),
  'v2-checkbox-group': () =>
    import('./choices/checkbox-group-v2/checkbox-group-v2').then((m) => m.CheckboxGroupV2),
  'v2-drpdwn-sel': () => import('./choices/drpdwn-sel-v2/drpdwn-sel-v2').then((m) => m.DrpdwnSelV2),
  'v2-paged-option-list': () =>
    import('./choices/paged-option-list-v2/paged-option-list-v2').then((m) => m.PagedOptionListV2),
  'v2-chips': () => import('./choices/chips-v2/chips-v2').then((m) => m.ChipsV2),
  // Here key, folder and file share one name, but that is no rule to build on: `v2-drpdwn-sel`
  // lives in `drpdwn-sel-v2`, and `button-group` in a file called `button-group-widget`. So each
  // path is written out. It should stay a literal text inside `import()`, since build tools find
  // the module by it and can split it off to be fetched on demand, and TypeScript takes the type
  // of the class from it. A path put together from the key would lose that type.
  tandrill: () => import('./choices/tandrill/tandrill').then((m) => m.Tandrill),

  // Fields
  input: () => import('./fields/input/input-widget').then((m) => m.InputWidget),
  'v2-input': () => import('./fields/input/input-widget').then((m) => m.InputWidget),
  'v2-calendar': () => import('./fields/calendar-v2/calendar-v2').then((m) => m.CalendarV2),
  'v2-signature': () => import('./fields/signature-v2/signature-v2').then((m) => m.SignatureV2),
  'v2-input-temp-007': () => import('./fields/input-007-v2/input-007-v2').then((m) => m.Input007V2),
  'redeem-slider': () => import('./fields/sliders/sliders').then((m) => m.RedeemSlider),
  'amount-slider': () => import('./fields/sliders/sliders').then((m) => m.RedeemSlider),
  'selection-slider': () => import('./fields/sliders/sliders').then((m) => m.SelectionSlider),
  'option-slider': () => import('./fields/sliders/sliders').then((m) => m.OptionSliderWidget),

  // Charts
  'v2-label-doughnut-chart': () =>
    import('./charts/doughnut-card-v2/doughnut-card-v2').then((m) => m.DoughnutCardV2),
  'perfm-graph': () => import('./charts/perfm-graph/perfm-graph').then((m) => m.PerfmGraph),
  'v2-perfm-graph': () => import('./charts/perfm-graph/perfm-graph').then((m) => m.PerfmGraph),
  'v2-tracker': () => import('./charts/trackers-v2/tracker-v2').then((m) => m.TrackerV2),
  'v2-vertical-tracker-card': () =>
    import('./charts/trackers-v2/vertical-tracker-card-v2').then((m) => m.VerticalTrackerCardV2),

  // Maps
  'app-map': () => import('./maps/map/map').then((m) => m.MapWidget),
  'v2-map': () => import('./maps/map/map').then((m) => m.MapWidget),
  'v2-atm-locator': () => import('./maps/atm-locator-v2/atm-locator-v2').then((m) => m.AtmLocatorV2),

  // Navigation
  'select-pro-dots': () =>
    import('./navigation/select-pro-dots/select-pro-dots').then((m) => m.SelectProDots),
  'v2-footer-nav': () => import('./navigation/footer-nav-v2/footer-nav-v2').then((m) => m.FooterNavV2),
  'v2-offer-type-nav': () =>
    import('./navigation/offer-type-nav-v2/offer-type-nav-v2').then((m) => m.OfferTypeNavV2),
  // Traced through the registry's test, `search` becomes `lumora-widget-basic-search` and
  // `v2-search-bar` becomes `lumora-widget-basic-v2-search-bar`. The selector of `SearchBar`
  // splits at its comma into just these two names, so both entries pass. There is no key
  // `search-bar`, although folder and file are called that; looking it up gives undefined. To
  // rename a key, change the selector with it, and remember that pages using the old `lib-ref` no
  // longer find an entry.
  search: () => import('./navigation/search-bar/search-bar').then((m) => m.SearchBar),
  'v2-search-bar': () => import('./navigation/search-bar/search-bar').then((m) => m.SearchBar),
  'tab-nav': () => import('./navigation/tab-nav/tab-nav').then((m) => m.TabNav),

  // The step wizard
  'step-wizard': () => import('./wizard/step-wizard').then((m) => m.StepWizard),
  'v2-step-wizard': () => import('./wizard/step-wizard').then((m) => m.StepWizardV2),
};

/**
 * The union of the keys above, such as `'search' | 'v2-search-bar'`, so a new entry extends it
 * without a change here. This works because `widgets` has no type annotation: declared as a record
 * with text keys, it would make this type plain `string`, and the exact class behind each loader
 * would be lost too. An object literal with the same key twice is a compile error, so a `lib-ref`
 * cannot quietly replace another. The type is gone at run time, so a text that arrives with a page
 * is not checked by it.
 */
export type LibRef = keyof typeof widgets;
