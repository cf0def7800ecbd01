import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { packagedModels } from "./scripts/models/packaged-models.mjs";

/** The application page. The other bundles are in scripts/build.mjs. */
export default defineConfig({
  plugins: [react(), packagedModels()],
  worker: { format: "es" },
  build: {
    outDir: "dist/page",
    target: "es2023",
    // The main process serves public/ from where it lies.
    copyPublicDir: false,
    // The page is read from the disk, never downloaded.
    reportCompressedSize: false,
    // The game engine alone is 1,600 kB.
    chunkSizeWarningLimit: 1700,
  },
});
