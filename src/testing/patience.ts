import { configure } from '@testing-library/react';

/** A screen's code loads when it first shows, and the machine may be busy with more than these tests. */
configure({ asyncUtilTimeout: 20_000 }); // ms
